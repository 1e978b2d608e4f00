import { Location, PlatformNavigation } from '@angular/common';
import { ApplicationRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { asapScheduler, defer, of, scheduled, switchMap, take } from 'rxjs';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';

/**
 * The button to the previous step, on the open page only: the outlet keeps earlier pages in the document, but hidden.
 */
const STEP_BACK = 'ion-router-outlet > .ion-page:not(.ion-page-hidden) [data-step-back] button';

/**
 * Goes back in the browser's history. After a finished step, such as a login, opens the next page and removes the step
 * from the history.
 */
@Injectable({ providedIn: 'root' })
export class GoBackService {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly application = inject(ApplicationRef);
  /** Undefined in some browsers: there a finished step may stay in the history. */
  private readonly navigation = inject<PlatformNavigation | undefined>(PlatformNavigation);
  private readonly end$ = injectNavigationEnd();

  /** True while the app itself goes back. To the router this looks like a press on the browser's back button. */
  isLeading = false;

  /**
   * Emits as soon as no navigation is running. Wait for this before opening a page after `goBack`: the browser goes
   * back a moment later, and would cancel the new navigation.
   */
  readonly settled$ = defer(() =>
    // Check a moment later: the caller may run just before the navigation begins.
    scheduled([undefined], asapScheduler).pipe(
      switchMap((now) => (this.isLeading || this.router.currentNavigation() ? this.end$.pipe(take(1)) : of(now))),
    ),
  );

  /** When `stepBack` last pressed the button to a previous step. */
  private steppedBackAt = 0;

  constructor() {
    this.end$.pipe(takeUntilDestroyed()).subscribe(() => (this.isLeading = false));
  }

  /** Goes back, or opens `parent` if the history has no earlier page, as after a link from outside. */
  goBack(parent = '/'): void {
    if (this.navigation?.canGoBack ?? history.length > 1) this.go(-1);
    else void this.router.navigateByUrl(parent, { replaceUrl: true });
  }

  /** After an action on `page` has succeeded: goes back, unless the customer has left that page already. */
  leave(page: string, parent?: string): void {
    if (this.router.url.startsWith(page)) this.goBack(parent);
  }

  /**
   * For the phone's back button and the arrow in the title. On a page with several steps, presses the page's own button
   * to the previous step (marked with `data-step-back`), so that the page keeps what was filled in. Right after that,
   * the second press of a double press can't leave the page.
   */
  stepBack(): void {
    const button = document.querySelector<HTMLElement>(STEP_BACK);
    if (button) {
      button.click();
      this.application.tick();
      this.steppedBackAt = Date.now();
    } else if (Date.now() - this.steppedBackAt > TIME_TO_SEE) this.goBack();
  }

  /** Goes on from a finished step to the next page. "Voltar" there leads to the page before the finished step. */
  goOn(url: string): void {
    if (this.stepsBackTo(url) === 1) this.go(-1);
    else void this.router.navigateByUrl(url, { replaceUrl: true });
  }

  /** Goes back to an earlier page. If the history doesn't have that page, opens it in place of the present one. */
  returnTo(url: string): void {
    const steps = this.stepsBackTo(url);
    if (steps) this.go(-steps);
    else void this.router.navigateByUrl(url, { replaceUrl: true });
  }

  private go(steps: number): void {
    this.isLeading = true;
    this.location.historyGo(steps);
  }

  /** How many steps back the page is; 0 if the history doesn't have it. */
  private stepsBackTo(url: string): number {
    const here = this.navigation?.currentEntry?.index ?? 0;
    const address = this.location.prepareExternalUrl(this.router.serializeUrl(this.router.parseUrl(url)));
    const { href } = new URL(address, location.href);
    const there = this.navigation?.entries().findLast((entry) => entry.index < here && entry.url === href);
    return there ? here - there.index : 0;
  }
}
