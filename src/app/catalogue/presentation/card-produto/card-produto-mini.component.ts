/*
 * Draws a small tile with picture, offer tag, quantity spinner, name and price per unit. An
 * unavailable product keeps its picture and name, while a notice takes the place of the spinner,
 * and the tag and the price are left out. Inputs, link and the conversion of spinner changes into
 * cart changes are inherited from the base directive, so this class adds just the price text.
 */
import { Component, computed } from '@angular/core';
import { CardProdutoBaseDirective } from '@app/catalogue/presentation/card-produto/card-produto-base.directive';
import { ProdutoPrecoPipe } from '@app/catalogue/presentation/preco/produto-preco.pipe';
import { TagComponent } from '@app/catalogue/presentation/tag/tag.component';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { SharedModule } from '@app/core/shared/shared.module';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';
import { SpinModule } from '@app/ui-kit/spin/spin.module';

/**
 * The template reads `produto` and not `combo`, so a tile that was given a combo alone stays
 * empty. The name is a real link, whose default action `open` replaces with navigation inside the
 * app. With `disableClick`, `url()` is null: Angular then removes the `href`, `open` finds nothing
 * to navigate to, and the spinner is disabled as well. The minimum height of `.descricao` reserves
 * room for a short name, which helps to keep the prices of neighbouring tiles level.
 */
@Component({
  selector: 'qor-card-produto-mini',
  imports: [ImageModule, RippleModule, SharedModule, SpinModule, TagComponent],
  template: `
    @if (produto(); as item) {
      <article qorRipple [class.indisponivel]="!item.disponivel">
        @if (item.oferta && item.em_oferta && item.disponivel) {
          <qor-tag
            class="oferta"
            [classeOferta]="item.oferta.classe_oferta"
            [label]="item.oferta.nome"
            [tag]="item.oferta.tag"
          />
        }
        <qor-image
          customSize
          [imageUrl]="item.imagem || ''"
          [alt]="item.descricao"
          [defaultImageUrl]="defaultImageUrl()"
          [size]="imageSizesEnum.md"
        />
        @if (item.disponivel) {
          <qor-spin
            size="ex-small"
            [productName]="item.descricao"
            [disabled]="disableClick()"
            [max]="item | quantidadeMaximaProduto"
            [quantityUnity]="item | quantidadeUnidadeDiferenteProduto"
            [quantity]="item | quantidadeProduto: produtosNoCarrinho()"
            [unityMeasureAbbreviation]="item.unidade_sigla"
            (changed)="handleSpinAlterado($event)"
          />
        } @else {
          <p class="aviso">Indisponível</p>
        }
        <a class="descricao card-link" [attr.href]="url()" (click)="open($event)">{{ item.descricao }}</a>
        @if (item.disponivel) {
          <p class="preco">
            <b>{{ preco() }} / </b>{{ item.quantidade_unidade_diferente | unidadeDiferente: item.unidade_sigla }}
          </p>
        }
      </article>
    }
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
    }

    article {
      height: 100%;
      padding: 0.5rem;
      border: 1px solid var(--qor-color-fourth-default-main);
      border-radius: 8px;
      background: #fff;
    }

    .oferta {
      position: absolute;
      z-index: 1;
      top: -1px;
      left: -1px;
    }

    qor-image {
      --qor-img-width: 100%;
      --qor-img-height: 100%;

      width: 100%;
      margin-top: 0.5rem;
      aspect-ratio: 1;

      .indisponivel & {
        opacity: 0.5;
      }
    }

    qor-spin {
      position: relative;
      z-index: 1;
      margin-top: -24px;
      pointer-events: none; /* beside the buttons, a press reaches the picture beneath */

      /* The quantity covers a part of the picture, which must not show through. */
      ::ng-deep .slider {
        background: #fff;
      }
    }

    /* This text replaces the price of an unavailable product, and is as high as a price. */
    .aviso {
      margin-top: 0.25rem;
      color: var(--qor-color-error-main);
      font-size: 0.75rem;
    }

    .descricao {
      display: -webkit-box;
      min-height: 2.7em;
      margin: 0.25rem 0;
      overflow: hidden;
      color: var(--qor-color-secondary-default-main);
      font-size: 0.75rem;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }

    .preco {
      font-size: 0.75rem;
      white-space: nowrap;
    }
  `,
})
export class CardProdutoMiniComponent extends CardProdutoBaseDirective {
  /**
   * The pipe is created by hand and used as a plain function, which works as long as it needs
   * nothing injected. Being computed, the price is formatted again when the input gets another
   * product object, and not on each change detection. A product that is changed in place would
   * therefore keep its old price here.
   */
  protected readonly preco = computed(() => {
    const produto = this.produto();
    // The empty text satisfies the type when there is no product. The template reads the price
    // inside its `produto()` block, so this text is never drawn.
    return produto ? dinheiro(new ProdutoPrecoPipe().transform(produto)) : '';
  });
}
