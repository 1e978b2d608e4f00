import { inject } from '@angular/core';
import { type CanDeactivateFn } from '@angular/router';
import { GoBackService } from '@app/core/navigation/go-back.service';

/** Asks the page before a step in the browser's history leaves it. Links leave the page at once. */
export const askBeforeStepBack: CanDeactivateFn<{ canDeactivate: () => boolean } | null> = (page) =>
  !inject(GoBackService).isHistoryStep || (page?.canDeactivate() ?? true);
