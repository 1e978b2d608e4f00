import { DOCUMENT, inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, map, startWith, take } from 'rxjs';

const SCRIPT = 'https://www.googletagmanager.com/gtag/js?id=';

type Reporter = Window & { dataLayer?: unknown[] };

/** Sends events to the analytics provider. They wait in `dataLayer` until the provider's script has loaded. */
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
    // Load the script only after the first navigation. The script reports the URL of the open page at once, and before
    // that navigation the URL may contain the key that resets a password.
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

  private push(..._command: unknown[]): void {
    const window: Reporter | null = this.document.defaultView;
    // eslint-disable-next-line prefer-rest-params -- the provider's script ignores arrays
    if (window) (window.dataLayer ??= []).push(arguments);
  }
}
