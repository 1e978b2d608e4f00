import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';

/** The pill that names a product's offer and leads to it. */
@Component({
  selector: 'qor-tag',
  template: `
    <a
      [attr.href]="href()"
      [class]="type() + ' ' + (classeOferta() ?? '')"
      [class.wide]="isDesktop"
      [class.small-text]="isTextSmall()"
      [class.with-value]="value()"
      [style.background]="color() || null"
      [style.color]="textColor() || null"
    >
      <span class="label">{{ label() }}</span>
      @if (value()) {
        <b>{{ value() }}</b>
      }
    </a>
  `,
  styleUrl: './tag.component.scss',
  host: { '(click)': 'handleClick($event)' },
})
export class TagComponent {
  private readonly router = inject(Router);

  readonly label = input('');
  /** A second text under the label. It turns the pill into a narrow badge. */
  readonly value = input('');
  readonly color = input('');
  readonly textColor = input('');
  /** Names the offer in the link's URL. If empty, the pill isn't a link. */
  readonly tag = input<string | null>();
  readonly classeOferta = input<string | null>();
  readonly type = input<'default' | 'full-rounded' | 'small' | 'ex-small'>('default');
  readonly disableClick = input(false, { transform: booleanAttribute });
  readonly isTextSmall = input(false, { transform: booleanAttribute });

  readonly tagClick = output();

  protected readonly isDesktop = inject(LayoutUtilsService).isDesktop();
  protected readonly href = computed(() => {
    const tag = this.tag();
    return tag && !this.disableClick() ? `/oferta/${encodeURIComponent(tag)}` : null;
  });

  /** Stops the click: the card under the pill would open too. */
  protected handleClick(event: Event): void {
    event.stopPropagation();
    event.preventDefault();
    const href = this.href();
    if (!href) return;
    this.tagClick.emit();
    void this.router.navigateByUrl(href);
  }
}
