import { Location, PlatformNavigation } from '@angular/common';
import { ApplicationRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { asapScheduler, defer, of, scheduled, switchMap, take } from 'rxjs';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';

/** On the page in front: the outlet keeps the others hidden beneath it. */
const STEP_BACK = 'ion-router-outlet > .ion-page:not(.ion-page-hidden) [data-step-back] button';

/** Leads back in the browser's history, and on from a finished step, which then leaves the history. */
@Injectable({ providedIn: 'root' })
export class GoBackService {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly application = inject(ApplicationRef);
  /** Some browsers lack it: there a finished step may stay in the history. */
  private readonly navigation = inject<PlatformNavigation | undefined>(PlatformNavigation);
  private readonly end$ = injectNavigationEnd();

  /** True while the app itself leads back: to the router that looks like a press on the browser's button. */
  isLeading = false;

  /** Emits once no navigation is under way. A step back starts late: another navigation meanwhile would be lost. */
  readonly settled$ = defer(() =>
    // A moment later, for a caller that runs just before the navigation begins.
    scheduled([undefined], asapScheduler).pipe(
      switchMap((now) => (this.isLeading || this.router.currentNavigation() ? this.end$.pipe(take(1)) : of(now))),
    ),
  );

  /** When `stepBack` last led a page to its step before. */
  private steppedBackAt = 0;

  constructor() {
    this.end$.pipe(takeUntilDestroyed()).subscribe(() => (this.isLeading = false));
  }

  /** Leads back, or opens `parent` if the history has no page before this one, as after a link from outside. */
  goBack(parent = '/'): void {
    if (this.navigation?.canGoBack ?? history.length > 1) this.go(-1);
    else void this.router.navigateByUrl(parent, { replaceUrl: true });
  }

  /** After an action on `page` has succeeded: leads back, unless the customer has left that page already. */
  leave(page: string, parent?: string): void {
    if (this.router.url.startsWith(page)) this.goBack(parent);
  }

  /**
   * What the phone's button and the title's arrow do. A page with steps marks its own button to the step before with
   * `data-step-back`: then that is pressed, and the page stays as it was filled in. A double press leads no further.
   */
  stepBack(): void {
    const button = document.querySelector<HTMLElement>(STEP_BACK);
    if (button) {
      button.click();
      this.application.tick();
      this.steppedBackAt = Date.now();
    } else if (Date.now() - this.steppedBackAt > TIME_TO_SEE) this.goBack();
  }

  /** From a finished step to the next page. "Voltar" then leads to the page before that step. */
  goOn(url: string): void {
    if (this.stepsBackTo(url) === 1) this.go(-1);
    else void this.router.navigateByUrl(url, { replaceUrl: true });
  }

  /** Leads back to a page some steps before; without it in the history, opens it in the place of the present page. */
  returnTo(url: string): void {
    const steps = this.stepsBackTo(url);
    if (steps) this.go(-steps);
    else void this.router.navigateByUrl(url, { replaceUrl: true });
  }

  private go(steps: number): void {
    this.isLeading = true;
    this.location.historyGo(steps);
  }

  /** 0 where the history has no such page behind the present one. */
  private stepsBackTo(url: string): number {
    const here = this.navigation?.currentEntry?.index ?? 0;
    const address = this.location.prepareExternalUrl(this.router.serializeUrl(this.router.parseUrl(url)));
    const { href } = new URL(address, location.href);
    const there = this.navigation?.entries().findLast((entry) => entry.index < here && entry.url === href);
    return there ? here - there.index : 0;
  }
}
