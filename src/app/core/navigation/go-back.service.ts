import { Location } from '@angular/common';
import { ApplicationRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { asapScheduler, defer, of, scheduled, switchMap, take } from 'rxjs';
import { BrowserHistory } from '@app/core/navigation/browser-history';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';

/**
 * Selects the button to the previous step on the open page. Earlier pages stay in the document, but hidden: their
 * buttons must not be pressed.
 */
const STEP_BACK = 'ion-router-outlet > .ion-page:not(.ion-page-hidden) [data-step-back] button';

/**
 * Goes back in the browser's history. After a finished step, such as a login, opens the next page and removes the
 * finished step from the history.
 */
@Injectable({ providedIn: 'root' })
export class GoBackService {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly application = inject(ApplicationRef);
  private readonly browserHistory = inject(BrowserHistory);
  private readonly end$ = injectNavigationEnd();

  /** True while the app itself goes back. The router can't tell this from a press on the browser's back button. */
  isLeading = false;

  /**
   * Emits as soon as no navigation is running. To open a page after `goBack`, wait for this first: the browser goes
   * back a moment later, which would cancel the opening of the page.
   */
  readonly settled$ = defer(() =>
    // Check a moment later, because a navigation may begin right after this call.
    scheduled([undefined], asapScheduler).pipe(
      switchMap((now) => (this.isLeading || this.router.currentNavigation() ? this.end$.pipe(take(1)) : of(now))),
    ),
  );

  private steppedBackAt = 0;

  constructor() {
    this.end$.pipe(takeUntilDestroyed()).subscribe(() => (this.isLeading = false));
  }

  /**
   * True if the running navigation, or else the last one, is a step in the browser's history. The app's own steps back
   * count, too, because the phone's back button and the arrow in the title bar make the app go back.
   */
  get isHistoryStep(): boolean {
    const { trigger } = this.router.currentNavigation() ?? this.router.lastSuccessfulNavigation() ?? {};
    return trigger === 'popstate';
  }

  /** True if this is a step by the browser's own back or forward button. */
  get isBrowserButton(): boolean {
    return this.isHistoryStep && !this.isLeading;
  }

  /** Goes back, or opens `parent` if the history has no earlier page, as after a link from outside. */
  goBack(parent = '/'): void {
    if (this.browserHistory.canGoBack) this.go(-1);
    else void this.router.navigateByUrl(parent, { replaceUrl: true });
  }

  /** Goes back after an action on `page` has succeeded. Does nothing if the customer has already left that page. */
  leave(page: string, parent?: string): void {
    if (this.router.url.startsWith(page)) this.goBack(parent);
  }

  /**
   * Opens the previous step of the open page, or the previous page if there is no such step. The phone's back button
   * and the arrow in the title bar call this.
   */
  stepBack(): void {
    if (!this.openPreviousStep()) this.goBack();
  }

  /**
   * Opens the previous step of the open page by pressing the page's own back button (`data-step-back`). Returns false
   * if there is no previous step: the caller may then leave the page.
   */
  openPreviousStep(): boolean {
    const button = document.querySelector<HTMLElement>(STEP_BACK);
    // Return true right after a step back: the second press of a double press must not leave the page.
    if (!button) return Date.now() - this.steppedBackAt <= TIME_TO_SEE;
    button.click();
    this.application.tick();
    this.steppedBackAt = Date.now();
    return true;
  }

  /**
   * Opens the next page in place of a finished step. A step back from the next page then leads to the page before the
   * finished step.
   */
  goOn(url: string): void {
    if (this.stepsBackTo(url) === 1) this.go(-1);
    else void this.router.navigateByUrl(url, { replaceUrl: true });
  }

  /** Goes back to the page with this URL. If the history lacks that page, opens it in place of the present page. */
  returnTo(url: string): void {
    const steps = this.stepsBackTo(url);
    if (steps) this.go(-steps);
    else void this.router.navigateByUrl(url, { replaceUrl: true });
  }

  private go(steps: number): void {
    this.isLeading = true;
    this.location.historyGo(steps);
  }

  /** Returns how many steps back in the history the page is, or 0 if the history doesn't have the page. */
  private stepsBackTo(url: string): number {
    const here = this.browserHistory.currentEntry?.index ?? 0;
    const address = this.location.prepareExternalUrl(this.router.serializeUrl(this.router.parseUrl(url)));
    const { href } = new URL(address, location.href);
    const there = this.browserHistory
      .entries()
      .filter((entry) => entry.sameDocument && entry.index < here && entry.url === href)
      .at(-1);
    return there ? here - there.index : 0;
  }
}
