/*
 * Draws a small link whose address comes from `id` and `slug`. The computed `href` feeds both the
 * anchor and the click handler, so the address that the browser shows is the one that a click
 * opens. The handler sits on the host element and replaces the browser's page load with a router
 * navigation.
 */
import { Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { ImageSizes } from '@app/ui-kit/image/image-sizes';
import { ImageModule } from '@app/ui-kit/image/image.module';

/** A collection that a product belongs to: icon and short name, with a link to the collection. */
@Component({
  selector: 'qor-tag-collection',
  imports: [ImageModule],
  template: `
    <a [attr.href]="href()" [class.with-label]="label()">
      @if (icon()) {
        <qor-image
          customSize
          [imageUrl]="icon()"
          [size]="size() === 'medium' ? imageSizesEnum.md : imageSizesEnum.sm"
          [defaultImageUrl]="defaultImageUrl()"
          [alt]="label() ? '' : 'Coleção'"
        />
      }
      @if (label()) {
        <span>{{ label() }}</span>
      }
    </a>
  `,
  styles: `
    :host {
      --lado: 20px;

      max-width: 100%;
    }

    :host(.medium) {
      --lado: 25px;
    }

    a {
      display: flex;
      width: var(--lado);
      height: var(--lado);
      align-items: center;
      justify-content: center;
      border: 1px solid var(--qor-color-primary-main);
      border-radius: 100px;
      background: var(--qor-color-complementary-main);
      color: var(--qor-color-complementary-contrast);
      font-size: 0.625rem;
      gap: 0.25rem;
    }

    .with-label {
      width: auto;
      padding: 0 0.375rem;
    }

    qor-image {
      --qor-img-width: calc(var(--lado) - 6px);
      --qor-img-height: calc(var(--lado) - 6px);

      width: calc(var(--lado) - 6px);
      height: calc(var(--lado) - 6px);
      flex: none;
    }

    span {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
  host: { '[class.medium]': 'size() === "medium"', '(click)': 'handleClick($event)' },
})
export class TagCollectionComponent {
  private readonly router = inject(Router);

  /**
   * Without a label the tag is a circle with the icon alone, and the icon's alternative text names
   * the link. With a label that text is empty, so that screen readers don't read out both.
   */
  readonly label = input<string | null>();
  readonly icon = input<string | null>();
  readonly defaultImageUrl = input<string | null>();
  readonly id = input<number | null>();
  readonly slug = input<string | null>();
  readonly size = input<'small' | 'medium'>('small');

  /**
   * The template can reach only members of the class, so the enum is exposed here.
   */
  protected readonly imageSizesEnum = ImageSizes;
  /**
   * Needs both parts; otherwise null removes the `href` attribute. Encoding keeps characters such
   * as `/` and `?` inside the last segment: id 7 with slug `a/b` gives `/colecoes/7/a%2Fb`. The
   * `?? ''` only satisfies the compiler, which doesn't carry the check over to a second call of
   * `slug()`.
   */
  protected readonly href = computed(() =>
    this.id() && this.slug() ? `/colecoes/${this.id()}/${encodeURIComponent(this.slug() ?? '')}` : null,
  );

  protected handleClick(event: Event): void {
    // Without this the browser would follow the anchor itself and load the whole app again.
    event.preventDefault();
    const href = this.href();
    if (href) void this.router.navigateByUrl(href);
  }
}
