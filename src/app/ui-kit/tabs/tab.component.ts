import { booleanAttribute, Component, input } from '@angular/core';

/** One pane of a tab group, and what its header shows. */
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
  host: { role: 'tabpanel', '[attr.aria-label]': 'chidrenLabel() || label() || null' },
})
export class TabComponent {
  readonly label = input('');
  readonly icon = input('');
  readonly count = input('');
  readonly disabled = input(false, { transform: booleanAttribute });
  /** Wide groups only, here and below: a parent header stands before this pane's own. */
  readonly showParent = input(false, { transform: booleanAttribute });
  readonly chidrenLabel = input('');
  readonly chidrenIcon = input('');
  readonly disabledText = input('');
}
