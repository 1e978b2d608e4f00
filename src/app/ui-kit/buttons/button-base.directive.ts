import { booleanAttribute, computed, Directive, EventEmitter, inject, input, Output } from '@angular/core';
import { ThemeService } from '@app/core/theme/theme.service';

export type ButtonSize = 'ex-small' | 'small' | 'medium' | 'large';
export type ButtonType = 'raised' | 'outline' | 'normal' | 'underline' | 'mini-fab';

@Directive({ host: { '[attr.aria-label]': 'null' } })
export abstract class ButtonBaseDirective {
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly hasIcon = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly size = input<ButtonSize>('medium');
  readonly type = input<ButtonType>('raised');
  readonly noPadding = input(false, { transform: booleanAttribute });
  readonly ariaExpanded = input<string | boolean>();
  readonly ariaHaspopup = input<string | boolean>();
  readonly ariaControls = input<string>();
  /**
   * Name for screen readers, needed if the button shows only a glyph. Set on the native button, not on the host
   * element.
   */
  readonly ariaLabel = input<string>(undefined, { alias: 'aria-label' });
  readonly rounded = input(true, { transform: booleanAttribute });
  /** Takes the button's size from the CSS variables `--qor-btn-height`, `--qor-btn-width` and `--qor-btn-padding`. */
  readonly customSize = input(false, { transform: booleanAttribute });
  readonly isDesktop = input(false, { transform: booleanAttribute });
  readonly btnBordNoneDesktop = input(false, { transform: booleanAttribute });

  /** If the page listens to this event, a press doesn't submit the form around the button. */
  @Output() readonly btnClick = new EventEmitter<Event>();

  protected readonly rippleBorderRadius: string = '5px';

  private readonly themeService = inject(ThemeService);

  /** Name of a theme colour: the text colour for a filled button, the main colour for any other button. */
  protected readonly rippleColor = computed(() => {
    const ownColour = this.themeService.theme.component?.button?.color?.main;
    const shade = this.type() === 'raised' ? 'contrast' : 'main';
    return `${ownColour ? 'component-button-color' : 'color-primary'}-${shade}`;
  });

  protected handleClick(event: Event): void {
    if (this.disabled()) return;
    if (this.btnClick.observed) event.preventDefault();
    this.btnClick.emit(event);
  }
}
