import { Location, PlatformNavigation } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { GoBackService } from '@app/core/device/go-back.service';

/** The way on from a step that is done. The step leaves the history: "Voltar" leads to the page before it. */
@Injectable({ providedIn: 'root' })
export class GoOnService {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly goBackService = inject(GoBackService);
  /** Some browsers lack it: there the page that was behind comes twice. */
  private readonly navigation = inject<PlatformNavigation | undefined>(PlatformNavigation);

  /** Where the customer comes back from; empty where that isn't known. */
  get ahead(): string {
    const { currentEntry } = this.navigation ?? {};
    const next = currentEntry && this.navigation?.entries()[currentEntry.index + 1]?.url;
    return next ? this.location.normalize(new URL(next).pathname) : '';
  }

  goOn(url: string, state: Record<string, unknown> = {}): void {
    if (this.stepsBackTo(url) === 1) this.goBackService.goBack();
    else void this.router.navigateByUrl(url, { replaceUrl: true, state });
  }

  /** Back to where a way began, whatever steps it took: all of them leave the history. */
  returnTo(url: string): void {
    const steps = this.stepsBackTo(url);
    if (!steps) return void this.router.navigateByUrl(url, { replaceUrl: true });
    this.goBackService.isLeading = true;
    this.location.historyGo(-steps);
  }

  /** None where that page isn't behind this one. */
  private stepsBackTo(url: string): number {
    const here = this.navigation?.currentEntry?.index ?? 0;
    const address = this.location.prepareExternalUrl(this.router.serializeUrl(this.router.parseUrl(url)));
    const { href } = new URL(address, location.href);
    const there = this.navigation?.entries().findLast((entry) => entry.index < here && entry.url === href);
    return there ? here - there.index : 0;
  }
}
