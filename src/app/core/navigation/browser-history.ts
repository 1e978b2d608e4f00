import { PlatformNavigation } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { filter } from 'rxjs';

/** The router numbers the pages in the browser's history. It keeps the number in a private field of their state. */
export const routerPageId = (): number => (history.state as { ɵrouterPageId?: number } | null)?.ɵrouterPageId ?? 0;
export const stateWithPageId = (ɵrouterPageId: number) => ({ ɵrouterPageId });

interface HistoryEntry {
  readonly key: string;
  readonly index: number;
  readonly url: string | null;
  /** True if a step to this entry doesn't load the app anew. */
  readonly sameDocument: boolean;
}

/** The pages of the app in the browser's history: the browser's own Navigation API, or a stand-in for it. */
@Injectable({
  providedIn: 'root',
  useFactory: () => inject<PlatformNavigation | undefined>(PlatformNavigation) ?? new RouterHistory(),
})
export abstract class BrowserHistory {
  abstract readonly canGoBack: boolean;
  abstract readonly currentEntry: HistoryEntry | null;
  abstract entries(): HistoryEntry[];
}

/**
 * Stands in for the Navigation API, which iPhones have only since iOS 26.2. Knows the pages that were opened since the
 * app was loaded.
 */
class RouterHistory implements BrowserHistory {
  private readonly urls = new Map<number, string>();

  constructor() {
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.urls.set(routerPageId(), location.href));
  }

  get canGoBack(): boolean {
    return routerPageId() > 0;
  }

  get currentEntry(): HistoryEntry {
    return this.entry(routerPageId(), location.href);
  }

  entries(): HistoryEntry[] {
    return [...this.urls].map(([index, url]) => this.entry(index, url)).sort((one, other) => one.index - other.index);
  }

  private entry(index: number, url: string): HistoryEntry {
    return { key: String(index), index, url, sameDocument: true };
  }
}
