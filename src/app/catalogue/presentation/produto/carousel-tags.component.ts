/*
 * Shows up to two offer tags and, outside the desktop layout, up to two collection tags below
 * them. Computed signals shorten both lists before the template loops over them. A group without
 * tags is hidden by the `div:empty` rule, so that it leaves no gap.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { TagModule } from '@app/catalogue/presentation/tag/tag.module';
import { type ColecaoProduto, type Oferta } from '@app/core/models/produto';
import { OfertaComboPadrao } from '@app/core/models/tabelas/oferta-combo-padrao';

/** The offers and collections of a product. */
@Component({
  selector: 'qor-carousel-tags',
  imports: [TagModule],
  template: `
    <div>
      @for (offer of shownOffers(); track offer.oferta_id) {
        <qor-tag
          type="full-rounded"
          [label]="offer.nome"
          [classeOferta]="offer.classe_oferta"
          [tag]="offer.tag"
          [isTextSmall]="isDesktop()"
        />
      }
    </div>
    @if (!isDesktop()) {
      <div>
        @for (collection of shownCollections(); track collection.id) {
          <qor-tag-collection
            [id]="collection.id"
            [slug]="collection.slug"
            [label]="collection.descricao_resumida"
            [icon]="collection.icone"
          />
        }
      </div>
    }
  `,
  styles: `
    :host,
    div {
      display: flex;
      flex-wrap: wrap;
      justify-content: center;
      gap: 0.375rem;
    }

    :host {
      flex-direction: column;
    }

    :host(.desktop) div {
      justify-content: flex-start;
    }

    div:empty {
      display: none;
    }
  `,
  host: { '[class.desktop]': 'isDesktop()' },
})
export class CarouselTagsComponent {
  /**
   * Besides aligning the tags to the left and making the offers' text small, this leaves out the
   * collections, whatever `collections` holds.
   */
  readonly isDesktop = input(false, { transform: booleanAttribute });
  readonly offers = input<Oferta[]>([]);
  readonly collections = input<ColecaoProduto[]>([]);
  /** True if the product belongs to a combo. A single tag for the combo then replaces the tags of the offers. */
  readonly combo = input(false, { transform: booleanAttribute });

  /**
   * For a combo the single tag appears even when `offers` is empty. Otherwise the first two offers
   * show in the order given: of A, B and C, the tags are A and B. `slice` copies, so the parent's
   * array is not changed.
   */
  protected readonly shownOffers = computed(() => (this.combo() ? [OfertaComboPadrao] : this.offers().slice(0, 2)));
  /**
   * Not affected by `combo`. A list of one or none passes through whole.
   */
  protected readonly shownCollections = computed(() => this.collections().slice(0, 2));
}
