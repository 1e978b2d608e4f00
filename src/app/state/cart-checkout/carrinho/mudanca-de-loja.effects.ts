import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { escape } from 'es-toolkit';
import {
  catchError,
  combineLatest,
  concat,
  defer,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  tap,
  throwError,
  withLatestFrom,
} from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { type ApiError } from '@app/core/models/api';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { ManterCarrinhoService } from '@app/state/cart-checkout/carrinho/manter-carrinho.service';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/desistir/devolver-compra.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

type MigrarCd = ReturnType<typeof CentroDistribuicaoActions.migrarCd>;

/** The error that ends the move to another store without a message, because the customer has left the page. */
const DESISTIU: ApiError = { status: 400, jaAvisada: true, error: null };

@Injectable()
export class MudancaDeLojaEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly devolverCompraService = inject(DevolverCompraService);
  private readonly fila = inject(FilaDoCarrinhoService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly manterCarrinhoService = inject(ManterCarrinhoService);
  private readonly compraEmProcesso$ = this.store.select(compraEmProcessoSelectors.getCompraEmProcesso);
  private readonly lidas$ = this.store.select(carrinhoItensSelectors.getLidas).pipe(filter((itens) => itens !== null));

  migrarCd$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CentroDistribuicaoActions.migrarCd),
      mergeMap((pedido) => {
        const pagina = this.router.lastSuccessfulNavigation();
        /**
         * Fails if the customer has left the page before a move to an autonomous store: they no longer want to enter
         * that store.
         */
        const aindaQuer$ = defer(() => {
          const agora = this.router.currentNavigation() ?? this.router.lastSuccessfulNavigation();
          return pedido.novoCd.loja_autonoma && agora !== pagina ? throwError(() => DESISTIU) : of(null);
        });
        return this.fila.naVez(this.migrar(pedido, aindaQuer$));
      }),
    ),
  );

  /**
   * Tells the customer which products the new store doesn't sell, if the store's own message about these products is
   * lost.
   */
  avisoPerdido$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CentroDistribuicaoActions.migrarCdSuccess),
        // Leave out moves to an autonomous store, which doesn't take over the cart.
        filter(({ cd }) => !cd.loja_autonoma),
        withLatestFrom(this.store.select(carrinhoItensSelectors.getLinhasDaLoja)),
        switchMap(([, antes]) =>
          this.actions$.pipe(
            ofType(CarrinhoActions.verificaItensDesativadosSuccess, CarrinhoActions.verificaItensDesativadosFailure),
            take(1),
            filter((resposta) => 'error' in resposta),
            switchMap(() => this.lidas$.pipe(take(1))),
            map((agora) =>
              antes.filter(
                ({ brinde, mercadoria_id }) => !brinde && !agora.some((linha) => linha.mercadoria_id === mercadoria_id),
              ),
            ),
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

  /**
   * Moves the cart to another store. If a purchase is open, first turns it back into a cart, so that its products are
   * moved too.
   */
  private migrar({ cdAtualId, novoCd }: MigrarCd, aindaQuer$: Observable<unknown>): Observable<Action> {
    const falhou = (error: ApiError) => CentroDistribuicaoActions.migrarCdFailure({ cd: novoCd, error });
    return this.filialFacade.filial$.pipe(
      take(1),
      switchMap((filial) => this.compraDaMudanca(filial.id, novoCd).pipe(map((compra) => [filial, compra] as const))),
      switchMap(([filial, compra]) => {
        const migrar$ = aindaQuer$.pipe(
          switchMap(() => this.carrinhoService.verificaAlteracaoCdCarrinho(filial.id, cdAtualId, novoCd.id)),
          conferirEscrita<unknown>(this.lerMovido(filial.id, novoCd)),
          mapResponse({
            next: () => CentroDistribuicaoActions.migrarCdSuccess({ cd: novoCd }),
            error: falhou,
          }),
        );
        if (!compra) return migrar$;
        return this.devolverCompraService.devolver(compra.filial_id, compra.id, aindaQuer$).pipe(
          switchMap(() =>
            concat(
              of(CompraEmProcessoActions.getCompraEmProcessoEmpty()),
              migrar$,
              of(CarrinhoActions.getAllCarrinho()),
            ),
          ),
          catchError((error: ApiError) =>
            error === DESISTIU
              ? throwError(() => error)
              : of(
                  CompraEmProcessoActions.continuarComprandoFailure({ error }),
                  falhou(error),
                  // Read the purchase again: it may have been paid on another device.
                  CompraEmProcessoActions.getCompraEmProcesso(true),
                ),
          ),
        );
      }),
      catchError((error: ApiError) => of(falhou(error))),
    );
  }

  /**
   * Returns the open purchase, which has to be turned back into a cart before the move. For an autonomous store, also
   * looks for a purchase made on another device, because the customer has agreed to give up any open purchase.
   */
  private compraDaMudanca(
    filialId: number,
    { loja_autonoma }: CentroDistribuicao,
  ): Observable<CompraEmProcesso | null> {
    return combineLatest([this.compraEmProcesso$, this.clienteFacade.isLogged$]).pipe(
      take(1),
      switchMap(([compra, isLogged]) =>
        compra || !loja_autonoma || !isLogged ? of(compra) : this.conferirCompraService.lerAberta(filialId, false),
      ),
    );
  }

  /**
   * Reads the cart in the new store, to find out whether it was moved. Emits nothing if that cart is empty: it wasn't
   * moved. In an autonomous store, an empty cart counts, too, because the customer starts there without products.
   */
  private lerMovido(filialId: number, novoCd: CentroDistribuicao): Observable<unknown> {
    return this.carrinhoService
      .getCarrinho(filialId, novoCd.id, true)
      .pipe(filter(({ data }) => novoCd.loja_autonoma || Boolean(data?.quantidade)));
  }
}
