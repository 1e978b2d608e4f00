type Kind = 'menuItem' | 'compra' | 'notification' | 'login' | 'createAccount';

/** What the customer has pressed in the menu. Emitted by the menu's outputs, never dispatched as a DOM event. */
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
