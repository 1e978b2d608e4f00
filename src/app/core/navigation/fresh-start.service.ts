import { DOCUMENT, inject, Injectable } from '@angular/core';

/** In ms. Longer than a widget waits for further presses, or a queue takes to send its next change. */
const PAUSE = 400;

/** Reloads the app. After a new release this is the only way to load code that the release has replaced. */
@Injectable({ providedIn: 'root' })
export class FreshStartService {
  private readonly window = inject(DOCUMENT).defaultView;

  /** Whether the browser has opened this page by a reload. */
  get isReload(): boolean {
    const [entry] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
    return entry?.type === 'reload';
  }

  /** Replaces the present address, or adds one to the history. The browser doesn't ask the customer whether to leave. */
  open(address: string, { added = false } = {}): void {
    if (!this.window) return;
    this.window.onbeforeunload = null;
    this.window.history[added ? 'pushState' : 'replaceState'](null, '', address);
    this.window.location.reload();
  }

  /** Returns false where the host doesn't answer: a reload would only show the browser's error page. */
  async tryAt(address: string): Promise<boolean> {
    const isReachable = await this.isReachable(address);
    if (isReachable) this.open(address);
    return isReachable;
  }

  /** Whether a page in use can be loaded anew. Waits until the store has answered each change of the cart. */
  async isReady(address: string): Promise<boolean> {
    if (!(await this.isReachable(address))) return false;
    do await new Promise((resolve) => setTimeout(resolve, PAUSE));
    while (this.window?.onbeforeunload);
    return true;
  }

  private isReachable(address: string): Promise<boolean> {
    return fetch(address, { cache: 'no-store', signal: AbortSignal.timeout(8000) }).then(
      ({ status }) => status < 500,
      () => false,
    );
  }
}
