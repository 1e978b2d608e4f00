import { DOCUMENT, inject, Injectable } from '@angular/core';

/**
 * In ms: how long to wait before each check whether all changes of the cart are sent. Must be longer than the 300 ms
 * for which the quantity buttons wait for another press: until then, their change isn't in the queue.
 */
const PAUSE = 400;

/** Reloads the app. After a new release, this is the only way to load code that the release has replaced. */
@Injectable({ providedIn: 'root' })
export class FreshStartService {
  private readonly window = inject(DOCUMENT).defaultView;

  /** True if the browser has opened this page by a reload. */
  get isReload(): boolean {
    const [entry] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
    return entry?.type === 'reload';
  }

  /**
   * Reloads the app at this URL. If `added` is true, the present page stays in the history. The browser doesn't ask the
   * customer whether to leave.
   */
  open(url: string, { added = false } = {}): void {
    if (!this.window) return;
    this.window.onbeforeunload = null;
    this.window.history[added ? 'pushState' : 'replaceState'](null, '', url);
    this.window.location.reload();
  }

  /**
   * Reloads the app if its host answers; else returns false, because a reload would only show the browser's error page.
   */
  async tryAt(url: string): Promise<boolean> {
    const isReachable = await this.isReachable(url);
    if (isReachable) this.open(url);
    return isReachable;
  }

  /** Waits until the store has answered each change of the cart. Returns false if the host can't be reached. */
  async isReady(url: string): Promise<boolean> {
    if (!(await this.isReachable(url))) return false;
    do await new Promise((resolve) => setTimeout(resolve, PAUSE));
    while (this.window?.onbeforeunload);
    return true;
  }

  private isReachable(url: string): Promise<boolean> {
    return fetch(url, { cache: 'no-store', signal: AbortSignal.timeout(8000) }).then(
      ({ status }) => status < 500,
      () => false,
    );
  }
}
