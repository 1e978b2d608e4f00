import { DOCUMENT, inject, Injectable } from '@angular/core';
import { debounceTime, distinctUntilChanged, filter, from, interval, map, type Observable, of, switchMap } from 'rxjs';
import { comPaciencia } from '@app/core/api/com-paciencia';

/** Longer than a widget gathers presses, or a queue takes to send its next change. */
const PAUSA = 400;

/** Loads the app anew: its code and the store's state as they are by now. Within a page not every browser fetches a file again that has failed. */
@Injectable({ providedIn: 'root' })
export class FreshStartService {
  private readonly window = inject(DOCUMENT).defaultView;

  /** How this page was opened: at which path, and whether as a second try. */
  get opening(): { path: string; isReload: boolean } {
    const [entry] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
    return { path: entry ? new URL(entry.name).pathname : '', isReload: entry?.type === 'reload' };
  }

  /**
   * Whether the host answers. Without it the browser's own error page would take the shop's place. A network that swallows
   * the question tells nothing: whoever waits for it has to be able to ask again.
   */
  isReachable(address: string): Promise<boolean> {
    return fetch(address, { cache: 'no-store', signal: AbortSignal.timeout(8000) }).then(
      ({ status }) => status < 500,
      () => false,
    );
  }

  /**
   * Whether a page in use may be loaded anew. While the cart has changes that the store hasn't answered, the browser would
   * ask before it leaves (`onbeforeunload`): waits until then. False where that takes too long, or the host doesn't answer.
   */
  podeSubstituir(address: string): Observable<boolean> {
    const livre$ = interval(50).pipe(
      map(() => !this.window?.onbeforeunload),
      distinctUntilChanged(),
      debounceTime(PAUSA),
      filter(Boolean),
      comPaciencia,
    );
    return from(this.isReachable(address)).pipe(switchMap((isReachable) => (isReachable ? livre$ : of(false))));
  }

  /** In the place of the present address, unless it is `added` to the history. Nobody is asked whether to leave. */
  open(address: string, { added = false } = {}): void {
    if (!this.window) return;
    this.window.onbeforeunload = null;
    this.window.history[added ? 'pushState' : 'replaceState'](null, '', address);
    this.window.location.reload();
  }

  /** False, and nothing happens, where the host doesn't answer. */
  async tryAt(address: string): Promise<boolean> {
    const isReachable = await this.isReachable(address);
    if (isReachable) this.open(address);
    return isReachable;
  }
}
