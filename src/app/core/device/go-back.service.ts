import { Location, PlatformNavigation } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';

/** The way back. A page that was opened first, by a link or a reload, has only the start page or its parent behind it. */
@Injectable({ providedIn: 'root' })
export class GoBackService {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  /** Some browsers lack it. */
  private readonly navigation = inject<PlatformNavigation | undefined>(PlatformNavigation);

  /** The app itself leads back, until that has begun: it looks like the browser's own button. */
  isLeading = false;

  goBack(parent = '/'): void {
    if (this.navigation?.canGoBack ?? history.length > 1) {
      this.isLeading = true;
      this.location.back();
    } else void this.router.navigateByUrl(parent, { replaceUrl: true });
  }
}
