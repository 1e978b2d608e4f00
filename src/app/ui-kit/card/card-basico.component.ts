/*
 * Keeps the open state of a card and works out its padding from the inputs. A press on the header
 * changes that state only with `accordion`; a press on the small button goes to the page as an
 * event of its own.
 */
import { NgTemplateOutlet } from '@angular/common';
import { booleanAttribute, Component, computed, input, linkedSignal, output } from '@angular/core';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

type TitleSize = 'sm' | 'base' | 'lg' | 'xl';

/** A card with a title, content and a small button. With `accordion`, the title shows and hides `expandedContent`. */
@Component({
  selector: 'qor-card-basico',
  imports: [ButtonsModule, NgTemplateOutlet, RippleModule],
  templateUrl: './card-basico.component.html',
  styleUrl: './card-basico.component.scss',
  host: {
    '[class.full]': 'contentFull()',
    '[attr.title]': 'null', // otherwise the browser shows `title` as a tooltip
  },
})
export class CardBasicoComponent {
  readonly title = input<string>();
  readonly icon = input<string>();
  readonly titleSize = input<TitleSize>('base');
  readonly quantity = input<string | number | null>();
  readonly iconLauche = input(false, { transform: booleanAttribute });
  readonly addTitle = input(false, { transform: booleanAttribute });
  readonly accordion = input(false, { transform: booleanAttribute });
  readonly expanded = input(true, { transform: booleanAttribute });
  readonly showHeaderDivider = input(false, { transform: booleanAttribute });
  readonly button = input<string>();
  readonly buttonIcon = input<string>();
  readonly disableRipple = input(false, { transform: booleanAttribute });
  readonly cardBasicBorder = input(true, { transform: booleanAttribute });
  readonly padding = input<'mobile' | 'desktop' | 'no'>('mobile');
  readonly useSubPadding = input(false, { transform: booleanAttribute });
  readonly isDesktop = input(false, { transform: booleanAttribute });
  readonly noPadding = input(false, { transform: booleanAttribute });
  readonly contentFull = input(false, { transform: booleanAttribute });

  readonly cardClick = output<Event>();
  readonly buttonClick = output<Event>();

  /**
   * Starts from `expanded` and follows it when the page changes it, yet a press on the header can
   * overwrite it in between. The page isn't told of such a press through `expanded`, which is an
   * input only.
   */
  protected readonly open = linkedSignal(this.expanded);

  /**
   * The order of the checks matters: `noPadding` beats any `padding`, and 'mobile' gives '10px
   * 15px' even if `isDesktop` is true. `useSubPadding` therefore counts only for 'desktop'
   * together with `isDesktop`, which gives '20px 0'; 'desktop' without it gives '20px'.
   */
  protected readonly spacing = computed(() => {
    if (this.noPadding() || this.padding() === 'no') return '0';
    if (this.padding() === 'mobile') return '10px 15px';
    if (this.useSubPadding() && this.isDesktop()) return '20px 0';
    return this.padding() === 'desktop' || !this.isDesktop() ? '20px' : '0';
  });

  protected handleHeaderClick(event: Event): void {
    // Without `accordion`, the open state stays as it is, and the browser's default action for the
    // press is cancelled.
    if (this.accordion()) this.open.update((open) => !open);
    else event.preventDefault();
  }

  protected handleButtonClick(event: Event): void {
    // Keeps the press from bubbling, so that it doesn't also count as a press on an element around
    // the button.
    event.stopPropagation();
    this.buttonClick.emit(event);
  }
}
