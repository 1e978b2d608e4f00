import { computed, ElementRef, inject, type Signal } from '@angular/core';
import { ActivatedRoute, isActive, Router } from '@angular/router';
import { EMPTY, type MonoTypeOperatorFunction, Observable, switchMap } from 'rxjs';

// A page stays alive while another page covers it. The functions below keep a covered page from acting.

/**
 * Returns a signal that is true while the calling page is open and no navigation is running. Only then may the page
 * open another page without a press by the customer.
 */
export const injectInFront = (): Signal<boolean> => {
  const router = inject(Router);
  const address = router.createUrlTree([], { relativeTo: inject(ActivatedRoute) });
  const isOpen = isActive(address, router, { paths: 'exact', queryParams: 'ignored' });
  return computed(() => isOpen() && !router.currentNavigation());
};

/**
 * Subscribes to the stream each time that the page is shown, and unsubscribes when another page covers it. Use this in
 * the page's constructor.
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
