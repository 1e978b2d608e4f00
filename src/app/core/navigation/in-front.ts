import { computed, ElementRef, inject, type Signal } from '@angular/core';
import { ActivatedRoute, isActive, Router } from '@angular/router';
import { EMPTY, type MonoTypeOperatorFunction, Observable, switchMap } from 'rxjs';

// The outlet keeps covered pages alive. The functions below stop them from acting while another page is open.

/** For a page: true while it is open and no navigation is running. Only then may the page navigate by itself. */
export const injectInFront = (): Signal<boolean> => {
  const router = inject(Router);
  const address = router.createUrlTree([], { relativeTo: inject(ActivatedRoute) });
  const isOpen = isActive(address, router, { paths: 'exact', queryParams: 'ignored' });
  return computed(() => isOpen() && !router.currentNavigation());
};

/**
 * For a page's constructor: subscribes to the stream when the page opens, also when the customer returns to it, and
 * unsubscribes when another page covers it.
 */
export const whileInFront = <Value>(): MonoTypeOperatorFunction<Value> => {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const isInFront$ = new Observable<boolean>((observer) => {
    const enter = () => observer.next(true);
    const leave = () => observer.next(false);
    page.addEventListener('ionViewWillEnter', enter);
    page.addEventListener('ionViewDidLeave', leave);
    return () => {
      page.removeEventListener('ionViewWillEnter', enter);
      page.removeEventListener('ionViewDidLeave', leave);
    };
  });
  return (source$) => isInFront$.pipe(switchMap((isInFront) => (isInFront ? source$ : EMPTY)));
};
