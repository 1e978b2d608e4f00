import { booleanAttribute, Component, input, signal } from '@angular/core';

/** A pane of a tab group, and what its header shows. */
@Component({
  selector: 'qor-tab',
  template: `<ng-content />`,
  styles: `
    :host {
      display: flex;
      width: 100%;
      height: 100%;
      flex: none;
      flex-direction: column;
      overflow-y: auto;
      scrollbar-width: none;
    }
  `,
  host: {
    role: 'group',
    '[attr.aria-label]': 'chidrenLabel() || label() || null',
    '[attr.inert]': 'isShown() ? null : ""',
  },
})
export class TabComponent {
  /** Set by the group. A hidden pane is inert, because the browser would scroll to a focused element in it. */
  readonly isShown = signal(false);

  readonly label = input('');
  readonly icon = input('');
  readonly count = input('');
  readonly disabled = input(false, { transform: booleanAttribute });
  /** Draws a common parent header above this pane's header. Only for wide screens, like the inputs below. */
  readonly showParent = input(false, { transform: booleanAttribute });
  readonly chidrenLabel = input('');
  readonly chidrenIcon = input('');
  readonly disabledText = input('');
}
