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

/** The lines of the cart, including changes that the store hasn't answered yet. */
@Injectable({ providedIn: 'root' })
export class CarrinhoItensFacade {
  private readonly store = inject(Store);

  readonly itens$ = this.store.select(carrinhoItensSelectors.getAllItensCarrinho());
  readonly itensDepartamento$ = this.store.select(carrinhoItensSelectors.getItensCarrinhoAgrupadosPorDepartamento());
  readonly itensAsProdutoCompra$ = this.store.select(carrinhoItensSelectors.getItensAsProdutoCompra());
  readonly combosNoCarrinho$ = this.store.select(carrinhoItensSelectors.getCombosNoCarrinho());
  /** For the product cards: the quantity, the note and the line's id of each product in the cart. */
  readonly produtosNoCarrinho$ = this.store.select(carrinhoItensSelectors.getProdutosNoCarrinho());
  /** True while no change of the cart waits for the store's answer. */
  readonly tudoRespondido$ = inject(FilaDoCarrinhoService).vazia$;
  /** True from when the customer empties the cart until the store has answered that. */
  readonly esvaziando = this.store.selectSignal(carrinhoItensSelectors.isEsvaziando());

  /** Emits the cart only while its totals and lines are known: only then may it be bought. */
  readonly carrinhoLido$ = this.store
    .select(carrinhoItensSelectors.getCarrinhoLido())
    .pipe(filter((lido) => lido !== null));
  /** Whether the cart's totals and lines are known. While they aren't, `itens$` may be empty though the cart isn't. */
  readonly lido$ = this.store.select(carrinhoItensSelectors.isCarrinhoLido());
  /** True from a failed reading of the cart until a successful one. */
  readonly naoLido$ = merge(
    this.store.select(carrinhoItensSelectors.isNaoLido()).pipe(filter(Boolean)),
    this.lido$.pipe(
      filter(Boolean),
      map(() => false),
    ),
  );

  private readonly porLer = this.store.selectSignal(carrinhoItensSelectors.isPorLer());
  private readonly linhas = this.store.selectSignal(carrinhoItensSelectors.getLinhasDaLoja());

  /** Requests the lines, unless they are known or being requested. */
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
   * Changes the quantity of a product; 0 removes it. `exibirMensagemAdicionado`: true for an addition. `mostrada`: the
   * quantity on the card before the press. The quantity in the cart may differ: a recipe's card shows one even for a
   * product that isn't in the cart.
   */
  setItemCarrinho(payload: AtualizacaoItemCarrinho, exibirMensagemAdicionado: boolean, mostrada?: number): void {
    this.store.dispatch(CarrinhoItensActions.setItemCarrinho({ payload, exibirMensagemAdicionado, mostrada }));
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
    this.setItemCarrinho({ item_id, mercadoria_id, tipo, quantidade: 0 }, false);
  }
}
