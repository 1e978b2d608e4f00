import { booleanAttribute, Component, input, signal } from '@angular/core';

/** A pane of a tab group. The inputs describe the pane's header. */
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
  /**
   * Set by the tab group. Hidden panes are inert, because the browser would scroll to a pane if an element in it got
   * the focus.
   */
  readonly isShown = signal(false);

  readonly label = input('');
  readonly icon = input('');
  readonly count = input('');
  readonly disabled = input(false, { transform: booleanAttribute });
  /**
   * Shows a parent header with the text `label` above this pane's own header, `chidrenLabel`. This input and the next
   * three work only in `qor-tab-group-desktop`.
   */
  readonly showParent = input(false, { transform: booleanAttribute });
  readonly chidrenLabel = input('');
  readonly chidrenIcon = input('');
  readonly disabledText = input('');
}
