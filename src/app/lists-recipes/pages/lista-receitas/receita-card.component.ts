/*
 * Shows a recipe's picture, description and number of ingredients inside a link. The link has a
 * real `href`, so the browser can still open the recipe in a new tab. A plain press is cancelled
 * by `preventDefault` but goes on bubbling to the host, where the parent listens for it; stopping
 * its propagation would leave the card without effect.
 */
import { Component, computed, input } from '@angular/core';
import { type Receita } from '@app/core/models/receita';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/** A recipe as a card. The card's link doesn't navigate: the parent component handles the press. */
@Component({
  selector: 'qor-receita-card',
  imports: [ImageModule, RippleModule],
  template: `
    <a qorRipple rippleBorderRadius="8px" [href]="'/receita/' + receita().id" (click)="$event.preventDefault()">
      <qor-image
        customSize
        [imageUrl]="receita().imagem || receita().icone"
        [defaultImageUrl]="defaultImageUrl()"
        [alt]="receita().descricao"
      />
      <b>{{ receita().descricao }}</b>
      <span><i class="icon-local_dining" aria-hidden="true"></i>{{ ingredientes() }}</span>
    </a>
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
    }

    a {
      display: flex;
      height: 100%;
      flex-direction: column;
      padding: 0.5rem;
      border: 1px solid var(--qor-color-fourth-default-main);
      border-radius: 8px;
      background: #fff;
      font-size: 0.875rem;
      gap: 0.5rem;

      &:focus-visible {
        outline-offset: -2px;
      }
    }

    qor-image {
      --qor-img-width: 100%;
      --qor-img-height: 100%;

      height: 140px;
      flex: none;
      border-radius: 5px;
      background: var(--qor-color-complementary-main);
      overflow: hidden;
    }

    b {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
      overflow-wrap: anywhere;
    }

    span {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      margin-top: auto;
      color: var(--qor-color-second-default-main);
      gap: 0.375rem;
    }

    i {
      color: var(--qor-color-primary-main);
      font-size: 1.125rem;
    }
  `,
})
export class ReceitaCardComponent {
  /**
   * Required, because the template reads it without a test for a missing recipe. The picture is
   * chosen with `||`, so an empty `imagem` gives way to `icone`, which `??` wouldn't do.
   */
  readonly receita = input.required<Receita>();
  /**
   * Undefined if the parent doesn't set it, and passed to `qor-image` as it is.
   */
  readonly defaultImageUrl = input<string | null>();

  /**
   * Only exactly 1 takes the singular: 1 gives "1 Ingrediente", 5 gives "5 Ingredientes". A
   * missing `qtd_ingredientes` counts as 0 and gives "0 Ingredientes".
   */
  protected readonly ingredientes = computed(() => {
    const quantos = this.receita().qtd_ingredientes ?? 0;
    return `${quantos} ${quantos === 1 ? 'Ingrediente' : 'Ingredientes'}`;
  });
}
