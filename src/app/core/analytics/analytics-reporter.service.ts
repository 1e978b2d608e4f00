import { DOCUMENT, inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, map, startWith, take } from 'rxjs';

const SCRIPT = 'https://www.googletagmanager.com/gtag/js?id=';

type Reporter = Window & { dataLayer?: unknown[] };

/**
 * Reports events to the analytics account. They wait in `dataLayer` until the provider's script has loaded. If the
 * script never loads, the app works on without it.
 */
@Injectable({ providedIn: 'root' })
export class AnalyticsReporterService {
  private readonly document = inject(DOCUMENT);
  private readonly router = inject(Router);

  start(trackingCode: string): void {
    this.push('js', new Date());
    this.push('config', trackingCode);

    const script = this.document.createElement('script');
    script.async = true;
    script.src = SCRIPT + encodeURIComponent(trackingCode);
    script.onerror = () => console.warn('Analytics: the script of the provider did not load.');
    // The script reports the URL of each page, and begins with the open one. Load it after the first navigation: until
    // then, the URL may contain the key that resets a password.
    this.router.events
      .pipe(
        map((event) => event instanceof NavigationEnd),
        startWith(this.router.navigated),
        filter(Boolean),
        take(1),
      )
      .subscribe(() => this.document.head.append(script));
  }

  event(name: string, params: object): void {
    this.push('event', name, params);
  }

  /** The provider's script recognises a command only as an `arguments` object, not as an array. */
  private push(..._command: unknown[]): void {
    const window: Reporter | null = this.document.defaultView;
    // eslint-disable-next-line prefer-rest-params -- see above
    if (window) (window.dataLayer ??= []).push(arguments);
  }
}
