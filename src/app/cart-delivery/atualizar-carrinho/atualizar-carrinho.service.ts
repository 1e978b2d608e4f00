import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, debounceTime, filter, map, type Observable, of, take, tap } from 'rxjs';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';

/** Makes a change on a card a change of the cart. */
@Injectable({ providedIn: 'root' })
export class AtualizarCarrinhoService {
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly selecaoCdFacade = inject(SelecaoCdFacade);

  private readonly noCarrinho = toSignal(this.carrinhoItensFacade.produtosNoCarrinho$);

  /**
   * What was last asked for, by product, until the cart has answered. A card that was drawn since doesn't show it; one that
   * shows more knows better.
   */
  private readonly pedidas = new Map<number, number>();

  setItemCarrinho(alteracao: ProdutoAlterado): void {
    // Asked once and first: with a purchase under way the answer has opened a dialog.
    const respondida$ = this.compraEmProcessoService.temCompraEmProcesso ? of(true) : this.enviar(alteracao);
    respondida$.pipe(filter(Boolean), take(1)).subscribe(() => alteracao.answered?.());
  }

  deleteItemCarrinho(itemId: number): void {
    this.carrinhoItensFacade.removerItemCarrinho(itemId);
  }

  /** Whether the cart has answered, which it has where there is nothing to tell it. */
  private enviar({ event, quantity: mostrada, difference, produto }: ProdutoAlterado): Observable<boolean> {
    if (!produto) return of(true);
    const { produto_id, oferta_id, tipo, quantidade } = produto;
    const mercadoria_id = produto_id || oferta_id || 0;
    const doCartao = produto.item_id && Number.parseInt(String(produto.item_id), 10);
    // The line may have arrived since the press: a card that doesn't know it names the product in its place, and no note.
    const linha = !doCartao || doCartao === mercadoria_id ? this.noCarrinho()?.[mercadoria_id] : undefined;
    const item_id = linha?.item_id ?? doCartao;
    const observacao = produto.observacao || (linha?.observacao ?? produto.observacao); // '' takes a note away
    if (this.carrinhoItensFacade.esvaziando()) this.pedidas.clear();
    const pedida = this.pedidas.get(mercadoria_id) ?? linha?.quantidade;
    const quantity =
      pedida === undefined || difference === undefined ? mostrada : Math.max(mostrada, pedida + difference);
    if (quantity > 0) {
      this.carrinhoItensFacade.setItemCarrinho(
        { mercadoria_id, quantidade: quantity, observacao, tipo: tipo || 1, item_id },
        event.type !== 'decrementClick' && event.type !== 'changeObservacao',
        quantidade,
      );
    } else if (item_id) this.deleteItemCarrinho(item_id);
    else return of(true);
    this.pedidas.set(mercadoria_id, quantity);
    return combineLatest([
      this.carrinhoItensFacade.respondido$(mercadoria_id, item_id),
      this.selecaoCdFacade.retido$(mercadoria_id),
    ]).pipe(
      debounceTime(0), // what has waited for the choice is about to wait for the answer
      map(([respondido, retido]) => respondido && !retido),
      tap((respondida) => respondida && this.pedidas.delete(mercadoria_id)),
    );
  }
}
