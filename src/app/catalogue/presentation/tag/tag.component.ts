import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';

/** A small label with the name of a product's offer. Links to the products of the offer. */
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
  /** If set, the tag becomes a narrow badge with this text below `label`. */
  readonly value = input('');
  readonly color = input('');
  readonly textColor = input('');
  /** The offer's name in the URL of the link. If empty, the label isn't a link. */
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

  protected handleClick(event: Event): void {
    event.preventDefault();
    const href = this.href();
    if (!href) return;
    this.tagClick.emit();
    void this.router.navigateByUrl(href);
  }
}
