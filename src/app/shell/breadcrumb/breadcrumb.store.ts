import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  type ActivatedRoute,
  type ActivatedRouteSnapshot,
  type Data,
  NavigationEnd,
  PRIMARY_OUTLET,
  Router,
} from '@angular/router';
import { ComponentStore } from '@ngrx/component-store';
import { filter } from 'rxjs';

export interface BreadcrumbItem {
  label: string;
  link: string;
}

/** `data.breadcrumb` of a route: only the label, or how to build the breadcrumbs. */
type BreadcrumbEntry =
  | string
  | {
      label?: string;
      /** Shown before the route's own breadcrumb, whatever page the customer comes from. */
      fixedParent?: BreadcrumbItem;
      /** True if the second segment of the page's link is the label. */
      getFromParentLink?: boolean;
    };

type Route = ActivatedRoute | ActivatedRouteSnapshot;

interface BreadcrumbState {
  breadcrumbs: BreadcrumbItem[];
}

/** The breadcrumbs that wide screens show. Navigations add breadcrumbs only after a page has injected this class. */
@Injectable({ providedIn: 'root' })
export class BreadcrumbStore extends ComponentStore<BreadcrumbState> {
  private readonly router = inject(Router);
  private maxQtdBreadcrumb = 2;

  readonly breadcrumbs$ = this.select(({ breadcrumbs }) => breadcrumbs);

  constructor() {
    super({ breadcrumbs: [] });
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        let route = this.router.routerState.root;
        while (route.firstChild) route = route.firstChild;
        if (route.outlet !== PRIMARY_OUTLET) return;
        this.generateBreadCrumbs(route.snapshot.data, this.getUrlFromPathFromRoot(route.pathFromRoot));
      });
  }

  /** Adds the breadcrumb of a page's route. From now on, at most `max` breadcrumbs are kept. */
  init({ data, pathFromRoot, customLink }: { data: Data; pathFromRoot: Route[]; customLink?: string }, max = 2): void {
    this.maxQtdBreadcrumb = max;
    this.generateBreadCrumbs(data, customLink || this.getUrlFromPathFromRoot(pathFromRoot));
  }

  /** Returns the breadcrumb at position `n` from the end: 1 is the current page. */
  getFromLastBreadcrumbItem(n = 1): BreadcrumbItem | undefined {
    return this.get(({ breadcrumbs }) => breadcrumbs.at(-n));
  }

  /** Returns the link to a page. Each route on the way from the root to the page adds its first URL segment. */
  private getUrlFromPathFromRoot(pathFromRoot: Route[]): string {
    return pathFromRoot
      .map((route) => ('snapshot' in route ? route.snapshot : route).url[0]?.path)
      .filter(Boolean)
      .join('/');
  }

  private generateBreadCrumbs(data: Data, link: string): void {
    const entry: BreadcrumbEntry | undefined = data['breadcrumb'];
    if (!entry) return;
    const { label = '', fixedParent, getFromParentLink } = typeof entry === 'string' ? { label: entry } : entry;
    const trail = this.get(({ breadcrumbs }) => breadcrumbs);

    if (fixedParent) this.patchState({ breadcrumbs: [fixedParent, { label, link }] });
    else if (trail.length > 1 && trail.at(-1)?.link === link) return;
    else if (trail.length === this.maxQtdBreadcrumb) {
      this.patchState({ breadcrumbs: [...trail.slice(1), { label, link }] });
    } else {
      const step = { label: getFromParentLink ? (link.split('/')[1] ?? '') : label, link };
      this.patchState({ breadcrumbs: [...trail, step] });
    }
  }
}
