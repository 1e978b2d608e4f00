type Kind = 'debounce' | 'enter' | 'click';

/**
 * Asks for a search, after the customer has typed a term or pressed a search button. Emitted by an output, never
 * dispatched as a DOM event.
 */
export class SearchEvent extends Event {
  constructor(
    kind: Kind,
    readonly value: string,
    readonly originalEvent?: Event,
  ) {
    const { bubbles = false, cancelable = false, composed = false } = originalEvent ?? {};
    super(`SearchEvent.${kind}`, { bubbles, cancelable, composed });
  }
}
