/*
 * Shows one tab of the navigation bar and emits its item on a click. Icon, badge and ripple colour
 * are computed from the item, so they change when the parent passes a new item object.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { type NavigationItem } from '@app/core/models/tabelas/menu-itens';
import { ThemeService } from '@app/core/theme/theme.service';
import { BadgeModule } from '@app/ui-kit/badge/badge.module';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

@Component({
  selector: 'qor-navigation-bar-item',
  imports: [BadgeModule, RippleModule],
  templateUrl: './navigation-bar-item.component.html',
  styleUrl: './navigation-bar-item.component.scss',
  host: { '[class.center]': 'item()?.center' },
})
export class NavigationBarItemComponent {
  private readonly themeService = inject(ThemeService);

  readonly item = input<NavigationItem>();
  readonly type = input('type_1');
  readonly itemClick = output<NavigationItem>();

  protected readonly icon = computed(() => {
    const item = this.item();
    return item?.center && item.active && this.type() === 'type_1' ? 'icon-close' : `icon-${item?.icon}`;
  });
  /**
   * An active tab shows no badge. Neither does a count that is zero, negative or not a number,
   * because `NaN > 0` is false.
   */
  protected readonly badge = computed(() => {
    const item = this.item();
    return !item?.active && Number(item?.badge) > 0 ? String(item?.badge) : null;
  });
  /**
   * Uses the theme's own colour names where the theme defines them, else the primary colour: an
   * active centre tab without a notch colour gets `color-primary-main`.
   */
  protected readonly rippleColor = computed(() => {
    const item = this.item();
    const color = this.themeService.theme.component?.navigationBar?.color;
    if (!item?.center) return color?.icon?.main ? 'component-navigation-bar-color-icon-main' : 'color-primary-main';
    const shade = item.active ? 'main' : 'contrast';
    return `${color?.notch?.main ? 'component-navigation-bar-color-notch' : 'color-primary'}-${shade}`;
  });
}
