import { afterRenderEffect, DOCUMENT, ElementRef, inject, type Signal } from '@angular/core';

type HtmlRef = ElementRef<HTMLElement>;

const tabStops = (within: HTMLElement): HTMLElement[] =>
  Array.from(within.querySelectorAll<HTMLElement>(':not(.edge)')).filter(({ tabIndex }) => tabIndex >= 0);

/**
 * Makes the component a dialog for keyboard and screen reader: while shown, the focus goes to `start`, can't be tabbed
 * out, and returns afterwards to where it was. Unless it has an `aria-label`, its first heading names it.
 */
export function actAsDialog(shown: () => unknown, start: Signal<HtmlRef | undefined>): void {
  const document = inject(DOCUMENT);
  const host = inject<HtmlRef>(ElementRef).nativeElement;

  /** An invisible tab stop at either end of the dialog, which moves the focus on to the other end. */
  const createEdge = (backwards: boolean) => {
    const edge = document.createElement('span');
    edge.className = 'edge';
    edge.tabIndex = 0;
    edge.addEventListener('focus', () => {
      const stops = tabStops(host);
      const taken = (backwards ? stops.reverse() : stops).some((place) => {
        place.focus();
        return document.activeElement === place;
      });
      if (!taken) start()?.nativeElement.focus();
    });
    return edge;
  };

  afterRenderEffect((onCleanup) => {
    const first = start()?.nativeElement;
    if (!shown() || !first) return;

    const edges = [createEdge(true), createEdge(false)] as const;
    host.prepend(edges[0]);
    host.append(edges[1]);

    const heading = host.ariaLabel ? null : host.querySelector('h1, h2, h3, h4');
    if (heading) host.ariaLabel = heading.textContent.trim();

    // A dialog with nothing but text takes the focus itself, so that keys can scroll it.
    first.tabIndex = tabStops(first).length ? -1 : 0;
    const before = document.activeElement;
    // The dialog may still slide in: scrolling to it would make it jump.
    if (!host.contains(before)) first.focus({ preventScroll: true });

    onCleanup(() => {
      edges.forEach((edge) => edge.remove());
      if (heading) host.ariaLabel = null;
      // Leave the focus alone where it has moved out of the dialog since.
      const isFree = host.contains(document.activeElement) || document.activeElement === document.body;
      if (isFree && before instanceof HTMLElement) before.focus({ preventScroll: true });
    });
  });
}
