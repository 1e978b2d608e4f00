import { inject, Injectable } from '@angular/core';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { OpenOverlays } from '@app/core/overlays/open-overlays';

/** Closes everything that lies over the page: dialogs, modals and long texts. */
@Injectable({ providedIn: 'root' })
export class OverlaysService {
  private readonly openOverlays = inject(OpenOverlays);
  private readonly dialogService = inject(DialogService);
  private readonly modalService = inject(ModalService);

  /** True if an overlay was open at the last `clearIfAllowed`. */
  hadOverlay = false;

  /**
   * Closes the uppermost overlay, for the phone's back button. Returns true if an overlay was open, even if the
   * customer may not close it.
   */
  dismissUppermost(): boolean {
    const uppermost = this.openOverlays.shown.at(-1);
    uppermost?.dismiss();
    return Boolean(uppermost);
  }

  /**
   * Call this when the customer leaves the page by the browser's buttons, a link or a notification. Removes the page's
   * dialogs without an answer, because some callers open another page at `answerOnClose`. Closes other overlays only if
   * the customer may close them.
   */
  clearIfAllowed(): void {
    this.hadOverlay = this.openOverlays.shown.length > 0;
    this.dialogService.clearAllOfPage();
    this.modalService.clearIfAllowed();
    for (const { dismiss } of this.openOverlays.shown) dismiss();
  }
}
