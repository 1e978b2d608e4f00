import { inject, Injectable } from '@angular/core';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { OpenOverlays } from '@app/core/overlays/open-overlays';

/** Closes what lies over the pages. */
@Injectable({ providedIn: 'root' })
export class OverlaysService {
  private readonly openOverlays = inject(OpenOverlays);
  private readonly dialogService = inject(DialogService);
  private readonly modalService = inject(ModalService);

  /** For the phone's back button. True when something was open, even if the customer may not close it. */
  dismissUppermost(): boolean {
    const uppermost = this.openOverlays.shown.at(-1);
    uppermost?.dismiss();
    return Boolean(uppermost);
  }

  /**
   * For a customer who leaves the page by the browser's buttons, a link from outside or a notification. Closes what the
   * customer may close, and drops the page's questions without an answer: closing some of them leads to yet another page.
   */
  clearIfAllowed(): void {
    this.dialogService.clearAllOfPage();
    this.modalService.clearIfAllowed();
    for (const { dismiss } of this.openOverlays.shown) dismiss();
  }
}
