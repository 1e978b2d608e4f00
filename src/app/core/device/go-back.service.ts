import { Location, PlatformNavigation } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { NEVER, type Observable, of } from 'rxjs';
import { injectFimDaNavegacao } from '@app/core/device/fim-da-navegacao';

/** In the page in front: the outlet keeps others beneath it. */
const TO_STEP_BEFORE = 'ion-router-outlet > .ion-page:not(.ion-page-hidden) [data-step-back] button';

/** The way back. A page that was opened first, by a link or a reload, has only the start page or its parent behind it. */
@Injectable({ providedIn: 'root' })
export class GoBackService {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  /** Some browsers lack it. */
  private readonly navigation = inject<PlatformNavigation | undefined>(PlatformNavigation);

  /** True from the app's own step back until the router hears of it, to which it looks like the browser's button. */
  isLeading = false;

  /** The last step in the history: forward above zero, back below it; none to the first page. */
  step = 0;

  /** Where in the history the present page stands. */
  private here: string | undefined;

  constructor() {
    injectFimDaNavegacao()
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        const { currentEntry } = this.navigation ?? {};
        const before = this.navigation?.entries().find(({ key }) => key === this.here);
        this.step = before && currentEntry ? currentEntry.index - before.index : 0;
        this.here = currentEntry?.key;
      });
  }

  goBack(parent = '/'): void {
    if (this.navigation?.canGoBack ?? history.length > 1) {
      this.isLeading = true;
      this.location.back();
    } else void this.router.navigateByUrl(parent, { replaceUrl: true });
  }

  /**
   * What the phone's button and the title's arrow do. A page with steps of its own marks the button that leads to the
   * one before: while it is shown it is pressed, and the page stays with all that was typed and chosen.
   */
  stepBack(): void {
    const button = document.querySelector<HTMLElement>(TO_STEP_BEFORE);
    if (button) button.click();
    else this.goBack();
  }

  /**
   * A page's answer to a step that it doesn't allow. One in the history is taken already: the browser is led back, which
   * ends the step. A plain refusal would write this page over the one that lies there.
   */
  stay(): Observable<boolean> {
    const { currentEntry } = this.navigation ?? {};
    const here = this.navigation?.entries().find(({ key }) => key === this.here);
    if (!currentEntry || !here || here.index === currentEntry.index) return of(false);
    this.location.historyGo(here.index - currentEntry.index);
    return NEVER;
  }
}
