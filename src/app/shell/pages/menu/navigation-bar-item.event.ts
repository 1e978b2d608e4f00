type Kind = 'menuItem' | 'compra' | 'notification' | 'login' | 'createAccount';

/** What the customer pressed in the menu. Handed to the menu's host; never dispatched into the document. */
export class NavigationBarItemEvent<Value = undefined> extends Event {
  constructor(
    kind: Kind,
    readonly value: Value,
    readonly originalEvent?: Event,
  ) {
    const { bubbles = false, cancelable = false, composed = false } = originalEvent ?? {};
    super(`NavigationBarItemEvent.${kind}`, { bubbles, cancelable, composed });
  }
}
