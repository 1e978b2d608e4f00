/** Returns the heading of a page. Where a page has two, the last one is more precise. */
export const headingOf = (page?: Element | null): HTMLElement | undefined =>
  [...(page?.querySelectorAll('h1') ?? [])].at(-1);

/**
 * Tells customers who can't see the screen where they are: names the window after the heading of the open page, and
 * moves the focus to that heading. When a page is shown again, the focus returns to the link or button that the keyboard
 * has pressed there.
 */
export const announcePages = (): void => {
  const shop = document.title;
  /** The last link or button in each page that the keyboard has pressed. */
  const pressed = new WeakMap<Element, HTMLElement>();
  let page: Element | undefined;
  let heading: HTMLElement | undefined;

  /** Moves the focus, unless the customer uses something in the open page or in a dialog already. */
  const focus = (element: HTMLElement) => {
    const { activeElement } = document;
    const isUsed = page?.contains(activeElement) || activeElement?.closest('[role=dialog]');
    if (!isUsed || activeElement === heading) element.focus({ preventScroll: true });
  };

  const announce = () => {
    const current = headingOf(page);
    const name = current?.textContent.trim();
    document.title = name ? `${name} – ${shop}` : shop;
    if (!current || !name || current === heading) return;
    current.tabIndex = -1;
    focus(current);
    heading = current;
  };
  // Some headings are rendered late, or change: the name of a product, for instance, must be loaded first.
  const changes = new MutationObserver(announce);

  document.addEventListener(
    'keydown',
    ({ key, target }) => {
      const isPress = (key === 'Enter' || key === ' ') && target instanceof HTMLElement;
      // Don't return to a field: a phone would open its keyboard.
      if (isPress && page?.contains(target) && !target.matches('input, textarea')) pressed.set(page, target);
      // After a search, tell the heading of the results, even if it is the same as before.
      const isSearch = key === 'Enter' && (target as Element).matches('qor-busca [role=searchbox]');
      if (isSearch) requestAnimationFrame(() => setTimeout(() => heading && focus(heading)));
    },
    { capture: true },
  );
  // After a step back from another website, Safari shows the frozen page, and would scroll it to the focused heading.
  addEventListener('pageshow', ({ persisted }) => persisted && heading?.blur());
  document.addEventListener(
    'ionViewDidEnter',
    ({ target }) => {
      page = target as Element;
      heading = undefined;
      const place = pressed.get(page);
      if (place && page.contains(place)) focus(place);
      announce();
      changes.disconnect();
      changes.observe(page, { childList: true, characterData: true, subtree: true });
    },
    { capture: true }, // this event doesn't bubble
  );
};
