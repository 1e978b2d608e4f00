import { inject } from '@angular/core';
import { type CanDeactivateFn } from '@angular/router';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { OverlaysService } from '@app/core/overlays/overlays.service';

/**
 * For a form in several steps: the browser's back button opens the previous step, as the phone's back button does.
 * Leaving the page would delete what the customer has typed. If the form is finished, the back button leaves the page.
 * A finished form has a button marked with `data-step-back="close"`.
 */
export const previousStepGuard: CanDeactivateFn<unknown> = () => {
  const goBackService = inject(GoBackService);
  const isFinished = document.querySelector('.ion-page:not(.ion-page-hidden) [data-step-back="close"]') !== null;
  if (!goBackService.isBrowserButton || isFinished) return true;
  // If the back button has just closed a dialog or another window, the form stays on its step.
  return !inject(OverlaysService).hadOverlay && !goBackService.openPreviousStep();
};
