import { DOCUMENT, inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';

const SCRIPT = 'https://www.googletagmanager.com/gtag/js?id=';

/** Whoever has the key behind this address chooses the customer's password. */
const CHAVE = /^(\/clientes\/redefinirSenha)\/[^?#]*/;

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
    const script = this.document.createElement('script');
    script.async = true;
    script.src = SCRIPT + encodeURIComponent(trackingCode);
    script.onerror = () => console.warn('Analytics: the script of the provider did not load.');
    this.document.head.append(script);

    this.push('js', new Date());
    // The script reports each page's address by itself, as soon as it changes.
    const { pathname, search } = this.document.location;
    this.setPageLocation(pathname + search);
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart) this.setPageLocation(event.url);
    });
    this.push('config', trackingCode);
  }

  event(name: string, params: object): void {
    this.push('event', name, params);
  }

  private setPageLocation(url: string): void {
    this.push('set', { page_location: this.document.location.origin + url.replace(CHAVE, '$1') });
  }

  /** The provider's script tells commands by this very kind of list, not by an array. */
  private push(..._command: unknown[]): void {
    const window: Reporter | null = this.document.defaultView;
    // eslint-disable-next-line prefer-rest-params -- see above
    if (window) (window.dataLayer ??= []).push(arguments);
  }
}
