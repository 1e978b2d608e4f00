import { Location, PlatformNavigation } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';

/** The way back. A page that was opened first, by a link or a reload, has none behind it but the start page. */
@Injectable({ providedIn: 'root' })
export class GoBackService {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  /** Some browsers lack it. */
  private readonly navigation = inject<PlatformNavigation | undefined>(PlatformNavigation);

  goBack(): void {
    if (this.navigation?.canGoBack ?? history.length > 1) this.location.back();
    else void this.router.navigateByUrl('/', { replaceUrl: true });
  }
}
