import { DOCUMENT, inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, map, startWith, take } from 'rxjs';

const SCRIPT = 'https://www.googletagmanager.com/gtag/js?id=';

type Reporter = Window & { dataLayer?: unknown[] };

/**
 * Hands events on to the analytics account. They queue up until its script, which comes from the provider, has
 * arrived; where it never does, the app goes on without.
 */
@Injectable({ providedIn: 'root' })
export class AnalyticsReporterService {
  private readonly document = inject(DOCUMENT);
  private readonly router = inject(Router);

  /** Switches the reporter on for one account. */
  start(trackingCode: string): void {
    this.push('js', new Date());
    this.push('config', trackingCode);

    const script = this.document.createElement('script');
    script.async = true;
    script.src = SCRIPT + encodeURIComponent(trackingCode);
    script.onerror = () => console.warn('Analytics: the script of the provider did not load.');
    // The script reports each page with its address, beginning with the present one: wait until the first navigation has
    // ended, for the first address may redirect, or hold the key that resets a password.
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
