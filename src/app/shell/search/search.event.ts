type Kind = 'debounce' | 'enter' | 'click';

/** The customer wants to search. Handed to the field's host; never dispatched into the document. */
export class SearchEvent extends Event {
  constructor(
    kind: Kind,
    /** The term as typed. */
    readonly value: string,
    /** What the customer did. */
    readonly originalEvent?: Event,
  ) {
    const { bubbles = false, cancelable = false, composed = false } = originalEvent ?? {};
    super(`SearchEvent.${kind}`, { bubbles, cancelable, composed });
  }
}
