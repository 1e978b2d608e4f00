import { isPlatformBrowser } from '@angular/common';
import { DestroyRef, DOCUMENT, inject, Injectable, PLATFORM_ID, signal } from '@angular/core';
import { defer, map, type Observable, startWith, Subject } from 'rxjs';
import { isMobileUserAgentText } from '@app/core/device/mobile-user-agent';
import { IsApp } from '@app/core/environment/tokens';

/**
 * Tells whether to show the layout for phones or for wide screens. The phone app always shows the layout for phones.
 */
@Injectable({ providedIn: 'root' })
export class LayoutUtilsService {
  private readonly isApp = inject(IsApp);
  private readonly window = isPlatformBrowser(inject(PLATFORM_ID)) ? inject(DOCUMENT).defaultView : null;
  private readonly screenWidth = signal(this.window?.innerWidth ?? 0);
  private readonly resized = new Subject<void>();

  /** Emits `isDesktop()` at once, and after every change of the window's size, even if the value is the same. */
  readonly isDesktop$: Observable<boolean> = defer(() =>
    this.resized.pipe(
      startWith(undefined),
      map(() => this.isDesktop()),
    ),
  );

  constructor() {
    const resize = () => {
      this.screenWidth.set(this.window?.innerWidth ?? 0);
      this.resized.next();
    };
    this.window?.addEventListener('resize', resize);
    inject(DestroyRef).onDestroy(() => this.window?.removeEventListener('resize', resize));
  }

  isMobile(): boolean {
    return this.isApp || this.isMobileUserAgent();
  }

  /** True in a browser, whatever the width of the window. */
  isSite(): boolean {
    return !this.isApp;
  }

  isDesktop(): boolean {
    return this.isSite() && this.screenWidth() > 1024;
  }

  isMobileUserAgent(): boolean {
    if (!this.window) return false;
    const { userAgent, vendor } = this.window.navigator;
    return isMobileUserAgentText(userAgent || vendor);
  }
}
