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

  /**
   * True if an overlay was open at the last `clearIfAllowed`. `previousStepGuard` needs this: a press on the back
   * button that closes an overlay must not also lead back to the previous step of a form.
   */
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
   * Closes the overlays that the customer may close, and all dialogs of the page. Call this when another page opens
   * without a press on the present page, for example from a notification. The dialogs end without an answer, because an
   * answer could open yet another page.
   */
  clearIfAllowed(): void {
    this.hadOverlay = this.openOverlays.shown.length > 0;
    this.dialogService.clearAllOfPage();
    this.modalService.clearIfAllowed();
    for (const { dismiss } of this.openOverlays.shown) dismiss();
  }
}
