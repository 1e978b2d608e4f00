import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { FreshStartService } from '@app/core/device/fresh-start.service';
import { RecusaService } from '@app/core/http/recusa.service';

/** Fetches what a window needs when the customer first opens it. */
@Injectable({ providedIn: 'root' })
export class WindowCodeService {
  private readonly router = inject(Router);
  private readonly freshStartService = inject(FreshStartService);
  private readonly recusaService = inject(RecusaService);
  private hasFailed = false;

  /** Nothing when it doesn't come: the customer is told, and the next press that fails loads the page anew. */
  async load<Code>(fetchCode: () => Promise<Code>): Promise<Code | undefined> {
    try {
      return await fetchCode();
    } catch (error) {
      console.error(error);
      const isLeaving = this.hasFailed && (await this.freshStartService.tryAt(this.router.url));
      if (!isLeaving) this.recusaService.mostrar({ status: 0, error: null });
      this.hasFailed = true;
      return undefined;
    }
  }
}
