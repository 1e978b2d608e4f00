/*
 * Draws a tab header as a button with an optional icon, count and reason for being disabled; its
 * state and click handling come from the base directive.
 */
import { Component } from '@angular/core';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';
import { TabItemBaseDirective } from '@app/ui-kit/tabs/tab-item-base.directive';

/**
 * `aria-current` is null while the header isn't selected, which removes the attribute instead of
 * writing "false". The icon falls back to `color` only if `iconColor` is null or undefined: an
 * empty string counts as a value.
 */
@Component({
  selector: 'qor-tab-item-horizontal',
  imports: [RippleModule],
  template: `
    <button
      type="button"
      qorRipple
      rippleBorderRadius="0px"
      [rippleColor]="rippleColor()"
      [rippleDisabled]="disabled()"
      [attr.aria-disabled]="disabled()"
      [attr.aria-current]="selected() || null"
      (click)="onTabClick()"
    >
      @if (icon()) {
        <i [class]="icon() + ' ' + (iconColor() ?? color())" aria-hidden="true"></i>
      }
      <span>
        <span [class]="'label ' + color()">{{ label() }}</span>
        @if (count()) {
          <b>{{ count() }}</b>
        }
        @if (disabled() && disabledText()) {
          <span class="disabled-text text-xs qor-color-error-main">{{ disabledText() }}</span>
        }
      </span>
    </button>
  `,
  styleUrl: './tab-item-horizontal.component.scss',
  host: { '[class.selected]': 'selected()' },
})
export class TabItemHorizontalComponent extends TabItemBaseDirective {}
