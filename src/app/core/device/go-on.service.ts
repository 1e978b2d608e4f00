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

  goOn(url: string, state: Record<string, unknown> = {}): void {
    if (this.isBehind(url)) this.goBackService.goBack();
    else void this.router.navigateByUrl(url, { replaceUrl: true, state });
  }

  private isBehind(url: string): boolean {
    const { currentEntry } = this.navigation ?? {};
    const before = currentEntry && this.navigation?.entries()[currentEntry.index - 1]?.url;
    const address = this.location.prepareExternalUrl(this.router.serializeUrl(this.router.parseUrl(url)));
    return Boolean(before) && before === new URL(address, location.href).href;
  }
}
