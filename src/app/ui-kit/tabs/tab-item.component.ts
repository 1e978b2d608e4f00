/*
 * Draws a tab header whose state is shown by classes on the button itself, not on the host; the
 * inputs and the click handling come from the base directive.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';
import { TabItemBaseDirective } from '@app/ui-kit/tabs/tab-item-base.directive';

/** The header of a tab on a phone. Pages also use this widget without tabs, as a small button. */
@Component({
  selector: 'qor-tab-item',
  imports: [RippleModule],
  template: `
    <button
      type="button"
      qorRipple
      rippleBorderRadius="0px"
      [rippleColor]="rippleColor()"
      [attr.aria-current]="selected() || null"
      [class]="color()"
      [class.rounded]="rounded()"
      [class.selected]="selected()"
      [class.small]="isDesktop() && !selected()"
      (click)="onTabClick()"
    >
      @if (icon()) {
        <i [class]="icon() + ' ' + (iconColor() ?? color())" aria-hidden="true"></i>
      }
      <span [class]="color()">{{ label() }}</span>
      @if (count()) {
        <b>{{ count() }}</b>
      }
    </button>
  `,
  styleUrl: './tab-item.component.scss',
})
export class TabItemComponent extends TabItemBaseDirective {
  /**
   * Has no effect on the selected header: with this input set, the others get the class `small`,
   * and a header that becomes selected loses it.
   */
  readonly isDesktop = input(false, { transform: booleanAttribute });
}
