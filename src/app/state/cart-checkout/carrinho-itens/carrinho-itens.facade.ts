import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { filter, map, merge } from 'rxjs';
import {
  type AtualizacaoItemCarrinho,
  type AtualizacaoVariosItens,
  type ItemCarrinho,
} from '@app/core/models/item-carrinho';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';

/** The lines of the cart, including the customer's changes that the store hasn't confirmed yet. */
@Injectable({ providedIn: 'root' })
export class CarrinhoItensFacade {
  private readonly store = inject(Store);

  readonly itens$ = this.store.select(carrinhoItensSelectors.getAllItensCarrinho);
  readonly itensDepartamento$ = this.store.select(carrinhoItensSelectors.getItensCarrinhoAgrupadosPorDepartamento);
  readonly itensAsProdutoCompra$ = this.store.select(carrinhoItensSelectors.getItensAsProdutoCompra);
  readonly combosNoCarrinho$ = this.store.select(carrinhoItensSelectors.getCombosNoCarrinho);
  /** For the product cards: the quantity, note and `item_id` of each product in the cart, by `mercadoria_id`. */
  readonly produtosNoCarrinho$ = this.store.select(carrinhoItensSelectors.getProdutosNoCarrinho);
  readonly tudoRespondido$ = inject(FilaDoCarrinhoService).vazia$;
  readonly esvaziando = this.store.selectSignal(carrinhoItensSelectors.isEsvaziando);

  /** Emits the cart, but only while both its totals and its lines are known. A purchase needs both. */
  readonly carrinhoLido$ = this.store
    .select(carrinhoItensSelectors.getCarrinhoLido)
    .pipe(filter((lido) => lido !== null));
  /**
   * True while the cart's totals and lines are known. Otherwise, `itens$` may be empty although the cart has products.
   */
  readonly lido$ = this.store.select(carrinhoItensSelectors.isCarrinhoLido);
  /** True after the cart couldn't be read, until it is read successfully. */
  readonly naoLido$ = merge(
    this.store.select(carrinhoItensSelectors.isNaoLido).pipe(filter(Boolean)),
    this.lido$.pipe(
      filter(Boolean),
      map(() => false),
    ),
  );

  private readonly porLer = this.store.selectSignal(carrinhoItensSelectors.isPorLer);
  private readonly linhas = this.store.selectSignal(carrinhoItensSelectors.getLinhasDaLoja);

  lerSeFaltar(): void {
    if (this.porLer()) this.getItensCarrinho();
  }

  getItensCarrinho(): void {
    this.store.dispatch(CarrinhoItensActions.getItensCarrinho());
  }

  setItens(itens: ItemCarrinho[]): void {
    this.store.dispatch(CarrinhoItensActions.setItens({ itens }));
  }

  /**
   * Changes the quantity of a product in the cart; 0 removes the product. `exibirMensagemAdicionado`: true if the
   * quantity grows.
   */
  setItemCarrinho(payload: AtualizacaoItemCarrinho, exibirMensagemAdicionado: boolean): void {
    this.store.dispatch(CarrinhoItensActions.setItemCarrinho({ payload, exibirMensagemAdicionado }));
  }

  setListaItensCarrinho(payload: AtualizacaoVariosItens[]): void {
    this.store.dispatch(CarrinhoItensActions.setListaItensCarrinho({ payload }));
  }

  resetItensCarrinho(): void {
    this.store.dispatch(CarrinhoItensActions.resetItensCarrinho());
  }

  removerItemCarrinho(itemId: number): void {
    const linha = this.linhas().find(({ item_id }) => item_id === itemId);
    if (!linha) return;
    const { item_id, mercadoria_id, tipo = 1 } = linha;
    this.setItemCarrinho({ item_id, mercadoria_id, tipo, quantidade: 0, observacao: notaDe(linha) }, false);
  }
}
