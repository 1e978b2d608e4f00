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
  /** Read when the app starts: the first navigation removes campaigns such as `?utm_source=…` from most URLs. */
  private readonly openedQuery = this.document.location.search;

  start(trackingCode: string): void {
    // The page view must be the first event, but its URL is known only after the first navigation: set the URL then.
    const firstView = { page_location: '' };
    this.push('js', new Date());
    this.push('config', trackingCode, { send_page_view: false });
    this.event('page_view', firstView);

    const script = this.document.createElement('script');
    script.async = true;
    script.src = SCRIPT + encodeURIComponent(trackingCode);
    script.onerror = () => console.warn('Analytics: the script of the provider did not load.');
    // Load the script, which sends the waiting events, only after the first navigation. Until then the URL may contain
    // the key that resets a password.
    this.router.events
      .pipe(
        map((event) => event instanceof NavigationEnd),
        startWith(this.router.navigated),
        filter(Boolean),
        take(1),
      )
      .subscribe(() => {
        const url = new URL(this.document.location.href);
        url.search = this.openedQuery;
        firstView.page_location = url.href;
        this.document.head.append(script);
      });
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
