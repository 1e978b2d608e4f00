import { afterRenderEffect, DOCUMENT, ElementRef, inject, type Signal } from '@angular/core';
import { headingOf } from '@app/core/navigation/announce-pages';

type HtmlRef = ElementRef<HTMLElement>;

const tabStops = (within: HTMLElement): HTMLElement[] =>
  Array.from(within.querySelectorAll<HTMLElement>(':not(.edge)')).filter(({ tabIndex }) => tabIndex >= 0);

/**
 * Makes the component a dialog for keyboard and screen reader. While `shown` returns a truthy value, the focus moves to
 * `start` and can't leave the dialog. Afterwards the focus returns to where it was. The first heading becomes the
 * dialog's name, unless the component has an `aria-label`. Both rules hold when the content changes, too.
 */
export function actAsDialog(shown: () => unknown, start: Signal<HtmlRef | undefined>): void {
  const document = inject(DOCUMENT);
  const host = inject<HtmlRef>(ElementRef).nativeElement;
  /** What has had the focus last in the dialog. */
  let focused: Node | null = null;
  host.addEventListener('focusin', ({ target }) => (focused = target as Node));

  /**
   * Creates an invisible tab stop for one end of the dialog. When the tab stop gets the focus, it moves the focus to
   * the other end.
   */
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

    const ownName = host.ariaLabel;
    const setName = () =>
      (host.ariaLabel = ownName ?? host.querySelector('h1, h2, h3, h4')?.textContent.trim() ?? null);
    setName();

    // Make `start` itself a tab stop if it contains no button or field, so that the arrow keys can scroll its text.
    first.tabIndex = tabStops(first).length ? -1 : 0;
    const before = document.activeElement;
    // `preventScroll`: the dialog may still be sliding in, and scrolling would make it jump.
    if (!host.contains(before)) first.focus({ preventScroll: true });

    const changes = new MutationObserver(() => {
      setName();
      // The focused element was removed. If it is only locked, `returnFocus` gives the focus back to it.
      const isLost = document.activeElement === document.body && !host.contains(focused);
      if (isLost) first.focus({ preventScroll: true });
    });
    changes.observe(host, { childList: true, characterData: true, subtree: true });

    onCleanup(() => {
      changes.disconnect();
      edges.forEach((edge) => edge.remove());
      host.ariaLabel = ownName;
      // If the focus has already moved out of the dialog, leave it there.
      const isFree = host.contains(document.activeElement) || document.activeElement === document.body;
      if (!isFree) return;
      if (before instanceof HTMLElement) before.focus({ preventScroll: true });
      if (document.activeElement === before && before !== document.body) return;
      // The element is gone, or on a page that isn't open any more: focus the heading of the open page.
      const page = document.querySelector('ion-router-outlet > :not(.ion-page-hidden)');
      headingOf(page)?.focus({ preventScroll: true });
    });
  });
}
