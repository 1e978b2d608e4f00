import { ElementRef, inject } from '@angular/core';
import { EMPTY, type MonoTypeOperatorFunction, Observable, switchMap } from 'rxjs';

/**
 * For a page's constructor: the stream lives while the page is in front, and begins anew with each return. The outlet
 * keeps covered pages, and what they do because of a stream would reach the customer from beneath.
 */
export const whileInFront = <Value>(): MonoTypeOperatorFunction<Value> => {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const isInFront$ = new Observable<boolean>((observer) => {
    const arrive = () => observer.next(true);
    const leave = () => observer.next(false);
    page.addEventListener('ionViewWillEnter', arrive);
    page.addEventListener('ionViewDidLeave', leave);
    return () => {
      page.removeEventListener('ionViewWillEnter', arrive);
      page.removeEventListener('ionViewDidLeave', leave);
    };
  });
  return (source$) => isInFront$.pipe(switchMap((isInFront) => (isInFront ? source$ : EMPTY)));
};
