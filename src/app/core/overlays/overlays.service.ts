import { inject, Injectable } from '@angular/core';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { OpenOverlays } from '@app/core/overlays/open-overlays';

/** What lies over the pages, as a whole. */
@Injectable({ providedIn: 'root' })
export class OverlaysService {
  private readonly openOverlays = inject(OpenOverlays);
  private readonly dialogService = inject(DialogService);
  private readonly modalService = inject(ModalService);

  /** The phone's back button. True when something was open: what the customer may not close swallows the press. */
  dismissUppermost(): boolean {
    const uppermost = this.openOverlays.shown.at(-1);
    uppermost?.dismiss();
    return Boolean(uppermost);
  }

  /**
   * The customer leaves the page by a way that isn't the page's own: the browser's buttons, a link from outside, a
   * notification. What they may close goes, and every question of the page: silently, for some lead elsewhere when they
   * are closed.
   */
  clearIfAllowed(): void {
    this.dialogService.clearAllOfPage();
    this.modalService.clearIfAllowed();
    for (const { dismiss } of this.openOverlays.shown) dismiss();
  }
}
