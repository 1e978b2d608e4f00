import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { escape } from 'es-toolkit';
import { filter, map, repeat, scan, switchMap, take, tap } from 'rxjs';
import { type Carrinho } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { ManterCarrinhoService } from '@app/state/cart-checkout/carrinho/manter-carrinho.service';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';

/** A gift was never the customer's choice, and a sum that comes without its lines says nothing. */
const queFaltam = (antes: ItemCarrinho[], agora: Carrinho | null): ItemCarrinho[] => {
  const itens = agora?.itens ?? [];
  if (agora?.quantidade && !itens.length) return [];
  return antes.filter(
    ({ brinde, quantidade, mercadoria_id }) =>
      !brinde && quantidade > 0 && !itens.some((item) => item.mercadoria_id === mercadoria_id),
  );
};

/**
 * The store tells only once what it doesn't sell where the cart has gone. Where that answer doesn't arrive, the lines
 * from before the change tell.
 */
@Injectable()
export class MudancaDeLojaEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly manterCarrinhoService = inject(ManterCarrinhoService);

  /** The cart as it is read next, with what the store says of it. */
  private readonly verificado$ = this.actions$.pipe(
    ofType(CarrinhoActions.getCarrinhoSuccess),
    take(1),
    switchMap(({ carrinho }) =>
      this.actions$.pipe(
        ofType(CarrinhoActions.verificaItensDesativadosSuccess, CarrinhoActions.verificaItensDesativadosFailure),
        take(1),
        map((resposta) => ({
          carrinho,
          falhou: 'error' in resposta,
          avisado: 'message' in resposta && resposta.message !== null,
        })),
      ),
    ),
  );

  avisoPerdido$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CentroDistribuicaoActions.migrarCdSuccess),
        // An autonomous store is entered without a cart.
        filter(({ cd }) => !cd.loja_autonoma),
        attachLatestOnce(this.store.select(carrinhoItensSelectors.getCarrinhoArray())),
        filter(([, antes]) => antes.length > 0),
        switchMap(([, antes]) =>
          this.verificado$.pipe(
            repeat(2),
            // After a login, or once it was emptied, another cart is read: it says nothing of this one.
            scan((primeiro, lido) =>
              lido.carrinho?.carrinho_id === primeiro.carrinho?.carrinho_id
                ? lido
                : { ...lido, carrinho: primeiro.carrinho },
            ),
            // A check that failed may have taken something out, or may yet bring the store's own words.
            filter(({ carrinho, falhou }, vez) => {
              const deNovo = falhou && vez === 0 && Boolean(carrinho?.quantidade);
              if (deNovo) this.carrinhoFacade.insistirNoCarrinho();
              return !deNovo;
            }),
            take(1),
            filter(({ avisado }) => !avisado),
            map(({ carrinho }) => queFaltam(antes, carrinho)),
          ),
        ),
        filter((faltam) => faltam.length > 0),
        tap((faltam) => {
          const nomes = escape(faltam.map(({ descricao }) => descricao).join(', '));
          this.manterCarrinhoService.openDialogItensDesativadosRemovidos(
            faltam.length > 1
              ? `Produtos que não são vendidos na nova loja: ${nomes}.`
              : `O produto ${nomes} não é vendido na nova loja.`,
          );
        }),
      ),
    { dispatch: false },
  );
}
