/*
 * Renders the anchor that labels an offer. The offer, an optional price tier and the display flags
 * come in as inputs; computed signals derive the old price, the text and the address from them.
 * The template draws nothing when old price and text are both empty. A click is taken from the
 * browser and given to the router.
 */
import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { OfferTitlePipe } from '@app/catalogue/presentation/preco/offer-title.pipe';
import { type FaixaPreco, type Oferta } from '@app/core/models/produto';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { TamanhoProdutoPreco } from '@app/ui-kit/preco/tamanho-produto-preco';

/**
 * Describes an offer in a few words, or shows the quantity from which a price applies. Links to the offer's products,
 * except on a card.
 */
@Component({
  selector: 'qor-produto-preco-oferta-tag',
  template: `
    @if (precoAntigo() || title()) {
      <a [class]="oferta().classe_oferta" [class.faixa]="faixa()" [attr.href]="href()" (click)="open($event)">
        @if (precoAntigo()) {
          <s>{{ precoAntigo() }}</s>
        }
        {{ title() }}
      </a>
    }
  `,
  styleUrl: './produto-preco-oferta-tag.component.scss',
  host: { '[class.card]': 'isCard()', '[class.outlined]': '!mostrarTextoDeUnidades()' },
})
export class ProdutoPrecoOfertaTagComponent {
  private readonly router = inject(Router);
  /**
   * Created by hand because the class calls it, not the template; the pipe injects nothing and
   * keeps no state, so one instance is enough.
   */
  private readonly offerTitle = new OfferTitlePipe();

  readonly oferta = input.required<Oferta>();
  /** If set, the tag shows the quantity from which this price applies, instead of the offer's title. */
  readonly faixa = input<FaixaPreco>();
  readonly descontoSimples = input(false, { transform: booleanAttribute });
  readonly isCard = input(false, { transform: booleanAttribute });
  readonly tamanho = input<TamanhoProdutoPreco>(TamanhoProdutoPreco.GRANDE);
  /** Writes "3 UNIDADES" instead of "3 por". False on wide screens. */
  readonly mostrarTextoDeUnidades = input(true, { transform: booleanAttribute });

  /**
   * Null removes the attribute, so on a card, or for an offer without a tag, the anchor is not a
   * link. Encoding keeps a slash inside the tag from splitting the route: "a/b" becomes
   * /oferta/a%2Fb.
   */
  protected readonly href = computed(() => {
    const { tag } = this.oferta();
    return tag && !this.isCard() ? `/oferta/${encodeURIComponent(tag)}` : null;
  });
  /**
   * An old price of 0 counts as unknown and gives an empty string. A tier also suppresses it,
   * because its text stands alone.
   */
  protected readonly precoAntigo = computed(() => {
    const { preco_antigo: antigo } = this.oferta();
    return antigo && this.descontoSimples() && !this.faixa() ? dinheiro(antigo) : '';
  });
  /**
   * A tier takes precedence over the offer's title. Wholesale titles keep the short form and their
   * lower case, such as "a cada 5 por"; the others use the long form in capitals, so a combo reads
   * "NO COMBO, PAGUE:".
   */
  protected readonly title = computed(() => {
    const faixa = this.faixa();
    if (faixa) return this.textoDaFaixa(faixa.quantidade);
    const isAtacarejo = this.oferta().classe_oferta === 'oferta-atacarejo';
    return isAtacarejo
      ? this.offerTitle.transform(this.oferta())
      : this.offerTitle.transform(this.oferta(), true).toUpperCase();
  });

  /**
   * Stops the browser from loading the address itself, which would restart the application.
   * Without an address nothing else happens, and the click still bubbles to the elements around
   * the tag.
   */
  protected open(event: Event): void {
    event.preventDefault();
    const href = this.href();
    if (href) void this.router.navigateByUrl(href);
  }

  /**
   * A card uses the short form whatever the other flag says.
   */
  private textoDaFaixa(quantidade: number): string {
    if (this.isCard() || !this.mostrarTextoDeUnidades()) return `${quantidade} por`;
    return quantidade === 1 ? '1 UNIDADE' : `${quantidade} UNIDADES`;
  }
}
