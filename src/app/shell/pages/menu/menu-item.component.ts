import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

@Component({
  selector: 'qor-menu-item',
  imports: [RippleModule],
  templateUrl: './menu-item.component.html',
  styleUrl: './menu-item.component.scss',
  host: { '[attr.title]': 'null' }, // otherwise the browser shows `title` as a tooltip
})
export class MenuItemComponent {
  /** The icon's class, such as "icon-home". */
  readonly icon = input('');
  readonly title = input('');
  /** Shown on phones only. */
  readonly subtitle = input('');
  readonly info = input('');
  /** Shown if there is no icon. */
  readonly image = input<string | null>('');
  readonly type = input<'mobile' | 'desktop' | 'dropdown'>('mobile');
  readonly active = input(false, { transform: booleanAttribute });
  readonly showDivider = input(true, { transform: booleanAttribute });
  /** "primary", "secondary", or any colour. */
  readonly color = input('primary');
  readonly iconColor = input('');

  readonly menuClick = output<MenuItemComponent>();

  protected readonly rowColor = computed(() => colourOf(this.color()));
  protected readonly glyphColor = computed(() => colourOf(this.iconColor()) || this.rowColor());
  protected readonly hasVisual = computed(() => this.type() !== 'dropdown');
}

const colourOf = (color: string): string =>
  color === 'primary' || color === 'secondary' ? `var(--qor-color-${color}-main)` : color;
