import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { filter, map, merge, type Observable } from 'rxjs';
import {
  type AtualizacaoItemCarrinho,
  type AtualizacaoVariosItens,
  type ItemCarrinho,
} from '@app/core/models/item-carrinho';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';

/** The lines of the cart. */
@Injectable({ providedIn: 'root' })
export class CarrinhoItensFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(carrinhoItensSelectors.isLoading());
  readonly itens$ = this.store.select(carrinhoItensSelectors.getAllItensCarrinho());
  readonly itensDepartamento$ = this.store.select(carrinhoItensSelectors.getItensCarrinhoAgrupadosPorDepartamento());
  readonly itensAsProdutoCompra$ = this.store.select(carrinhoItensSelectors.getItensAsProdutoCompra());
  readonly combosNoCarrinho$ = this.store.select(carrinhoItensSelectors.getCombosNoCarrinho());
  /** Where every product card finds its quantity, line and note. */
  readonly produtosNoCarrinho$ = this.store.select(carrinhoItensSelectors.getProdutosNoCarrinho());
  /** True while no change of the cart waits for the store's answer. */
  readonly tudoRespondido$ = this.store.select(carrinhoItensSelectors.isTudoRespondido());
  /** True from when the customer empties the cart until the store has answered that. */
  readonly esvaziando = this.store.selectSignal(carrinhoItensSelectors.isEsvaziando());

  /** Gives the cart only while it and its lines are what the customer has: what may be bought. */
  readonly carrinhoLido$ = this.store
    .select(carrinhoItensSelectors.getCarrinhoLido())
    .pipe(filter((lido) => lido !== null));
  /** Whether cart and lines are known: without lines it is empty then. */
  readonly lido$ = this.store.select(carrinhoItensSelectors.isCarrinhoLido());
  readonly semLeitura$ = this.store.select(carrinhoItensSelectors.isSemLeitura());
  /** The same for a page to say: it stays so while they are asked for again. */
  readonly naoCarregou$ = merge(
    this.semLeitura$.pipe(filter(Boolean)),
    this.lido$.pipe(
      filter(Boolean),
      map(() => false),
    ),
  );

  private readonly porLer = this.store.selectSignal(carrinhoItensSelectors.isPorLer());
  private readonly seguro = this.store.selectSignal(carrinhoItensSelectors.isSeguro());

  /** True while no change of this product waits for the store's answer. */
  respondido$(mercadoriaId: number, itemId?: number): Observable<boolean> {
    return this.store.select(carrinhoItensSelectors.isRespondido(mercadoriaId, itemId));
  }

  /** Asks for the lines that aren't known, unless somebody does already. */
  lerSeFaltar(): void {
    if (this.porLer()) this.getItensCarrinho();
  }

  getItensCarrinho(): void {
    this.store.dispatch(CarrinhoItensActions.getItensCarrinho());
  }

  setItens(itens: ItemCarrinho[]): void {
    this.store.dispatch(CarrinhoItensActions.setItens({ itens }));
  }

  /** `mostrada`: the quantity that a card had shown for what isn't in the cart, as a recipe's do. */
  setItemCarrinho(payload: AtualizacaoItemCarrinho, exibirMensagemAdicionado: boolean, mostrada?: number): void {
    const mudanca = { payload, exibirMensagemAdicionado };
    this.store.dispatch(
      this.seguro()
        ? CarrinhoItensActions.setItemCarrinho(mudanca)
        : CarrinhoItensActions.somarItemCarrinho({ ...mudanca, mostrada }),
    );
  }

  setListaItensCarrinho(payload: AtualizacaoVariosItens[], buscaCarrinhoAposConclusao = false): void {
    this.store.dispatch(
      CarrinhoItensActions.setListaItensCarrinho({
        payload,
        exibirMensagemAdicionado: false,
        buscaCarrinhoAposConclusao,
      }),
    );
  }

  resetItensCarrinho(): void {
    this.store.dispatch(CarrinhoItensActions.resetItensCarrinho());
  }

  removerItemCarrinho(itemId: number): void {
    this.store.dispatch(CarrinhoItensActions.removeItemCarrinho({ itemId }));
  }
}
