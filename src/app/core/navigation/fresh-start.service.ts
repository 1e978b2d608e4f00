import { DOCUMENT, inject, Injectable } from '@angular/core';
import { BehaviorSubject, debounceTime, filter, firstValueFrom, map } from 'rxjs';
import { comPaciencia } from '@app/core/api/com-paciencia';
import { routerPageId, stateWithPageId } from '@app/core/navigation/browser-history';

/**
 * In ms: how long to wait before a reload after all changes of the cart are saved. The customer may just have pressed a
 * quantity button, and the app sends such a change only 300 ms after the press.
 */
const PAUSE = 400;

/** Reloads the app. After a new release, only a reload gets the new code. */
@Injectable({ providedIn: 'root' })
export class FreshStartService {
  private readonly window = inject(DOCUMENT).defaultView;
  private readonly isSaving$ = new BehaviorSubject(false);

  /** True if the app was started by a reload, whether by the customer or by this service. */
  get isReload(): boolean {
    const [entry] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
    return entry?.type === 'reload';
  }

  /** While `isSaving` is true, a reload could lose a change of the cart: the browser asks before it leaves the page. */
  setSaving(isSaving: boolean): void {
    this.isSaving$.next(isSaving);
    if (this.window) this.window.onbeforeunload = isSaving ? (event) => event.preventDefault() : null;
  }

  /**
   * Reloads the app at this URL, without the browser's question whether to leave the page. If `added` is true, the
   * present page stays in the history.
   */
  open(url: string, { added = false } = {}): void {
    if (!this.window) return;
    this.window.onbeforeunload = null;
    // Keep the router's number: without it, the router would go too far back after a step back that a guard refuses.
    const state = stateWithPageId(routerPageId() + Number(added));
    this.window.history[added ? 'pushState' : 'replaceState'](state, '', url);
    this.window.location.reload();
  }

  /**
   * Reloads the app at this URL if the app's server answers. Otherwise returns false, because a reload would only show
   * the browser's error page.
   */
  async tryAt(url: string): Promise<boolean> {
    const isReachable = await this.isReachable(url);
    if (isReachable) this.open(url);
    return isReachable;
  }

  /**
   * Waits until the store has answered all changes of the cart, so that a reload loses none. Returns false if that
   * takes longer than 20 s, or if the app's server can't be reached.
   */
  async isReady(url: string): Promise<boolean> {
    if (!(await this.isReachable(url))) return false;
    const saved$ = this.isSaving$.pipe(
      debounceTime(PAUSE),
      filter((isSaving) => !isSaving),
      map(() => true),
    );
    return firstValueFrom(saved$.pipe(comPaciencia));
  }

  private isReachable(url: string): Promise<boolean> {
    return fetch(url, { cache: 'no-store', signal: AbortSignal.timeout?.(8000) ?? null }).then(
      ({ status }) => status < 500,
      () => false,
    );
  }
}
