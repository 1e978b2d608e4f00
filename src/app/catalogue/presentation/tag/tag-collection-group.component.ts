/*
 * Picks which collections fit on the card and draws one tag for each, in the order given. `size`
 * goes to the tags and also sets the height of the row, 20px or 25px, which equals the height of
 * one tag. Tags that wrap to a second line are therefore cut off.
 */
import { Component, computed, input } from '@angular/core';
import { TagCollectionComponent } from '@app/catalogue/presentation/tag/tag-collection.component';
import { type ColecaoProduto } from '@app/core/models/produto';

/** Labels on a product card: the first two collections (`colecoes`) that the product belongs to. */
@Component({
  selector: 'qor-tag-collection-group',
  imports: [TagCollectionComponent],
  template: `
    @for (collection of shown(); track collection.id) {
      <qor-tag-collection
        [id]="collection.id"
        [slug]="collection.slug"
        [label]="collection.descricao_resumida"
        [icon]="collection.icone"
        [size]="size()"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      height: 20px;
      flex-wrap: wrap;
      justify-content: center;
      overflow: hidden;
      gap: 0.25rem;
    }

    :host(.medium) {
      height: 25px;
    }
  `,
  host: { '[class.medium]': 'size() === "medium"' },
})
export class TagCollectionGroupComponent {
  readonly collections = input.required<ColecaoProduto[]>();
  readonly size = input<'small' | 'medium'>('small');

  /**
   * Shorter lists need no special case: an empty one draws nothing. `slice` copies, so the
   * parent's array stays unchanged.
   */
  protected readonly shown = computed(() => this.collections().slice(0, 2));
}
