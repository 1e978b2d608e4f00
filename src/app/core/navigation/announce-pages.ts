/**
 * Tells customers who can't see the screen where they are: names the window after the heading of the open page, and
 * moves the focus to that heading. When a page is shown again, the focus returns to the last place where the keyboard
 * had moved it.
 */
export const announcePages = (): void => {
  const shop = document.title;
  /** The place in each page to which the focus returns. */
  const places = new WeakMap<Element, HTMLElement>();
  let page: Element | undefined;
  let heading: Element | undefined;

  /** Moves the focus, unless the customer uses something in the open page or in a dialog already. */
  const focus = (element: HTMLElement) => {
    const { activeElement } = document;
    const isUsed = page?.contains(activeElement) || activeElement?.closest('[role=dialog]');
    if (!isUsed || activeElement === heading) element.focus({ preventScroll: true });
  };

  const announce = () => {
    // Where a page has two headings, the last one is more precise.
    const current = [...(page?.querySelectorAll('h1') ?? [])].at(-1);
    if (!current?.textContent.trim()) return;
    document.title = `${current.textContent.trim()} – ${shop}`;
    if (current === heading) return;
    current.tabIndex = -1;
    focus(current);
    heading = current;
  };
  // Some headings are rendered late, or change: the name of a product, for instance, must be loaded first.
  const changes = new MutationObserver(announce);

  document.addEventListener('focusin', ({ target }) => {
    // A press by mouse or finger isn't remembered: the customer would later see a ring around the pressed button. Nor
    // is a field: a phone would open its keyboard.
    const isPlace = target instanceof HTMLElement && target.matches(':focus-visible:not(:read-write)');
    if (isPlace && page?.contains(target)) places.set(page, target);
  });
  document.addEventListener(
    'ionViewDidEnter',
    ({ target }) => {
      page = target as Element;
      heading = undefined;
      const place = places.get(page);
      if (place && page.contains(place)) focus(place);
      announce();
      changes.disconnect();
      changes.observe(page, { childList: true, characterData: true, subtree: true });
    },
    { capture: true }, // this event doesn't bubble
  );
};
