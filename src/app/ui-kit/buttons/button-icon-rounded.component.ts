/*
 * Wraps `qor-button` and passes a part of its own inputs on to it. A press bubbles up from the
 * inner button to `handleClick` of the base class, which emits `btnClick` here. The inner button
 * gets `submits` as false, so the Enter key in a form doesn't choose it.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { ButtonBaseDirective } from '@app/ui-kit/buttons/button-base.directive';
import { ButtonComponent } from '@app/ui-kit/buttons/button.component';
import { SkeletonDirective } from '@app/ui-kit/skeleton/skeleton.directive';

/** A round button. The page projects the glyph into the button. */
@Component({
  selector: 'qor-button-icon-rounded',
  imports: [ButtonComponent, SkeletonDirective],
  template: `
    <qor-button
      *qorSkeleton="isLoading(); width: '20px'; className: ['p-3']"
      [class.circle]="hasIcon()"
      [submits]="false"
      [disabled]="disabled()"
      [type]="type()"
      [size]="size()"
      [hasIcon]="hasIcon()"
      [ariaControls]="ariaControls() ?? ''"
      [aria-label]="ariaLabel()"
      (click)="handleClick($event)"
    >
      <ng-content />
    </qor-button>
  `,
  styles: `
    :host {
      display: inline-block;
    }
  `,
})
export class ButtonIconRoundedComponent extends ButtonBaseDirective {
  /**
   * True here, unlike in the base class: the class `circle` depends on it.
   */
  override readonly hasIcon = input(true, { transform: booleanAttribute });

  protected override readonly rippleBorderRadius = '100%';
}
