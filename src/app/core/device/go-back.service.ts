import { Location, PlatformNavigation } from '@angular/common';
import { ApplicationRef, DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { NEVER, type Observable, of } from 'rxjs';
import { injectFimDaNavegacao } from '@app/core/device/fim-da-navegacao';
import { TIME_TO_SEE } from '@app/core/device/time-to-see';

/** The outlet keeps others beneath it. While one slides in, two can be seen. */
const SHOWN_PAGES = 'ion-router-outlet > .ion-page:not(.ion-page-hidden)';
const STEP_BACK = '[data-step-back] button';

/** The way back. A page that was opened first, by a link or a reload, has only the start page or its parent behind it. */
@Injectable({ providedIn: 'root' })
export class GoBackService {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly application = inject(ApplicationRef);
  /** Some browsers lack it. */
  private readonly navigation = inject<PlatformNavigation | undefined>(PlatformNavigation);

  /** True from the app's own step back until the router hears of it, to which it looks like the browser's button. */
  isLeading = false;

  /** The last step in the history: forward above zero, back below it; none to the first page. */
  step = 0;

  /** Where in the history the present page stands. */
  private here: string | undefined;

  private lastEntered: EventTarget | null = null;

  /** When a page was led to its step before. */
  private steppedBack = 0;

  constructor() {
    const listening = new AbortController();
    const first = { capture: true, signal: listening.signal };
    document.addEventListener('ionViewWillEnter', ({ target }) => (this.lastEntered = target), first);
    document.addEventListener('click', (event) => this.pressStep(event), first);
    inject(DestroyRef).onDestroy(() => listening.abort());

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

  /** What was done on a page ends it, unless the customer has left it before the answer came. */
  leave(page: string, parent?: string): void {
    if (this.router.url.startsWith(page)) this.goBack(parent);
  }

  /**
   * What the phone's button and the title's arrow do. A page with steps of its own marks the button that leads to the
   * one before: while it is shown it is pressed, and the page stays with all that was typed and chosen. A second press
   * in haste doesn't lead out of the page.
   */
  stepBack(): void {
    this.application.tick();
    const pages = [...document.querySelectorAll(SHOWN_PAGES)];
    const page = pages.find((shown) => shown === this.lastEntered) ?? pages[0];
    const button = page?.querySelector<HTMLElement>(STEP_BACK);
    if (button) {
      button.click();
      this.application.tick();
      this.steppedBack = Date.now();
    } else if (Date.now() - this.steppedBack > TIME_TO_SEE) this.goBack();
  }

  /**
   * A page's answer to a step that it doesn't allow. One in the history is taken already: the browser is led back, which
   * ends the step. A plain refusal would write this page over the one that lies there.
   */
  stay(): Observable<boolean> {
    const { stepsToPage } = this;
    if (!stepsToPage) return of(false);
    this.location.historyGo(stepsToPage);
    return NEVER;
  }

  /** A step in the history moves the browser first, and the page later: how many steps lead back until then. Else 0. */
  get stepsToPage(): number {
    const { currentEntry } = this.navigation ?? {};
    const here = this.navigation?.entries().find(({ key }) => key === this.here);
    return currentEntry && here ? here.index - currentEntry.index : 0;
  }

  /** On a busy phone the button outlives its step: a second press would lead below the first one. */
  private pressStep(event: Event): void {
    const button = event.target instanceof Element && event.target.closest(STEP_BACK);
    if (!button) return;
    this.application.tick();
    if (button.isConnected) this.steppedBack = Date.now();
    else {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  }
}
