import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { FreshStartService } from '@app/core/device/fresh-start.service';
import { MessageService } from '@app/core/overlays/message.service';

/** Fetches what a window needs when the customer first opens it. */
@Injectable({ providedIn: 'root' })
export class WindowCodeService {
  private readonly router = inject(Router);
  private readonly freshStartService = inject(FreshStartService);
  private readonly messageService = inject(MessageService);
  private hasFailed = false;

  /** Nothing when it doesn't come: the customer is told, and the next press that fails loads the page anew. */
  async load<Code>(fetchCode: () => Promise<Code>): Promise<Code | undefined> {
    try {
      return await fetchCode();
    } catch (error) {
      console.error(error);
      const isLeaving = this.hasFailed && (await this.freshStartService.tryAt(this.router.url));
      if (!isLeaving) this.messageService.openErrorMessage(textoDaFalha({ status: 0, error: null }), 2);
      this.hasFailed = true;
      return undefined;
    }
  }
}
