/** The value that `itemClick` emits. Extends `Event`, but is never dispatched in the document. */
export class DropdownItemEvent<Value = unknown> extends Event {
  constructor(
    kind: string,
    readonly value?: Value,
    readonly text?: string,
    readonly originalEvent?: Event,
  ) {
    super(`DropdownItemEvent.${kind}`, {
      bubbles: originalEvent?.bubbles ?? false,
      cancelable: originalEvent?.cancelable ?? false,
      composed: originalEvent?.composed ?? false,
    });
  }
}
