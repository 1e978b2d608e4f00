/*
 * Draws a tab header without a ripple and with an arrow at its end while it is selected; inputs
 * and click handling come from the base directive.
 */
import { Component } from '@angular/core';
import { TabItemBaseDirective } from '@app/ui-kit/tabs/tab-item-base.directive';

/**
 * `disabledText` appears only together with `disabled`, so a page can leave the text set and
 * switch `disabled` alone.
 */
@Component({
  selector: 'qor-tab-sub-item',
  template: `
    <button
      type="button"
      [attr.aria-disabled]="disabled()"
      [attr.aria-current]="selected() || null"
      (click)="onTabClick()"
    >
      @if (icon()) {
        <i [class]="icon() + ' ' + (iconColor() ?? color())" aria-hidden="true"></i>
      }
      <span [class]="'label ' + color()">{{ label() }}</span>
      @if (count()) {
        <b>{{ count() }}</b>
      }
      @if (disabled() && disabledText()) {
        <span class="text-xs qor-color-error-main">{{ disabledText() }}</span>
      }
      @if (selected()) {
        <i class="icon-chevron_right" aria-hidden="true"></i>
      }
    </button>
  `,
  styleUrl: './tab-sub-item.component.scss',
  host: { '[class.selected]': 'selected()' },
})
export class TabSubItemComponent extends TabItemBaseDirective {}
