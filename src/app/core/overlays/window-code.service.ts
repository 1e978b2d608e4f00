import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { RecusaService } from '@app/core/http/recusa.service';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';

/** Loads the code of a modal when the customer first opens it. */
@Injectable({ providedIn: 'root' })
export class WindowCodeService {
  private readonly router = inject(Router);
  private readonly freshStartService = inject(FreshStartService);
  private readonly recusaService = inject(RecusaService);
  private hasFailed = false;

  /**
   * Returns the code of the modal, or undefined if it can't be loaded. The first failure shows a message. After another
   * failure, reloads the app if its server can be reached: a new release may have replaced the code.
   */
  async load<Code>(fetchCode: () => Promise<Code>): Promise<Code | undefined> {
    try {
      return await fetchCode();
    } catch (error) {
      console.error(error);
      const { url } = this.router;
      const isReady = this.hasFailed && (await this.freshStartService.isReady(url));
      this.hasFailed = true;
      if (!isReady) this.recusaService.mostrar({ status: 0, error: null });
      else if (this.router.url === url) this.freshStartService.open(url);
      return undefined;
    }
  }
}
