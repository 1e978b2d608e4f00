/*
 * Holds the inputs, the click output and the ripple colour that the tab headers share; their
 * templates bind to these and send presses through `onTabClick`.
 */
import { booleanAttribute, computed, Directive, input, output } from '@angular/core';

@Directive()
export abstract class TabItemBaseDirective {
  readonly color = input('primary');
  readonly iconColor = input<string>();
  readonly rounded = input(false, { transform: booleanAttribute });
  readonly selected = input(false, { transform: booleanAttribute });
  readonly label = input('');
  readonly icon = input('');
  readonly count = input('');
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly disabledText = input('');

  readonly tabClick = output();

  protected readonly rippleColor = computed(() =>
    this.selected() && this.rounded() ? 'color-primary-contrast' : 'color-primary-main',
  );

  /**
   * No header sets the native `disabled` attribute, so its button still gets clicks. This check
   * holds back the event.
   */
  protected onTabClick(): void {
    if (!this.disabled()) this.tabClick.emit();
  }
}
