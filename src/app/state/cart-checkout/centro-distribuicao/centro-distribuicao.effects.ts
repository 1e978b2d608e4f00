import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import {
  catchError,
  combineLatest,
  concat,
  defer,
  EMPTY,
  filter,
  map,
  merge,
  of,
  retry,
  switchMap,
  take,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { CentroDistribuicaoService } from '@app/core/api/clients/centro-distribuicao.service';
import { refuseWithout } from '@app/core/api/refuse-without';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { Storage } from '@app/core/environment/tokens';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type Filial } from '@app/core/models/filial';
import { DialogService } from '@app/core/overlays/dialog.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { esquecerLoja, lembrarLoja, lojaLembrada } from '@app/state/cart-checkout/centro-distribuicao/loja-lembrada';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** Actions that select a store. They cancel earlier requests that would select another store. */
const ESCOLHAS = [
  CentroDistribuicaoActions.migrarCdSuccess,
  CentroDistribuicaoActions.setCdSelecionado,
  CentroDistribuicaoActions.setCdDoCarrinhoSuccess,
] as const;

@Injectable()
export class CentroDistribuicaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly centroDistribuicaoService = inject(CentroDistribuicaoService);
  private readonly dialogService = inject(DialogService);
  private readonly recusaService = inject(RecusaService);
  private readonly storage = inject(Storage);

  /**
   * When the app starts, selects the store that the customer chose last, or else the supermarket's default store. Tries
   * again until one of these stores can be read, because the app can't work without a store.
   */
  getCentroDistribuicaoInicial$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FilialActions.getFilialPorLumetraFilialIdSuccess),
      switchMap(({ filial }) => {
        const lembrada$ = defer(() => this.lerLojaLembrada(filial));
        const padrao$ = this.centroDistribuicaoService
          .getCentroDistribuicaoById(filial.centro_distribuicao_padrao_id, true)
          .pipe(map(({ data: cd }) => CentroDistribuicaoActions.getCdPorIdSuccess({ cd })));
        // Try the remembered store first, then the default store. If the default store can be read, the network works
        // again: try the remembered store once more.
        return concat(lembrada$, padrao$.pipe(switchMap((padrao) => concat(lembrada$, of(padrao))))).pipe(
          take(1),
          retry({
            delay: (falha: ApiError, vez) => {
              if (vez === 3) this.recusaService.mostrar(falha);
              return merge(timer(500 * 2 ** vez), deVolta$);
            },
          }),
          takeUntil(this.cdFacade.cd$),
        );
      }),
    ),
  );

  /**
   * Remembers the selected store for the next start of the app. Leaves out autonomous stores, which sell only on the
   * spot. Leaves out the default store until the customer confirms it: it must not replace a store that the customer
   * has chosen.
   */
  lembrarLoja$ = createEffect(
    () =>
      combineLatest([this.cdFacade.filialECdSelecionado$, this.cdFacade.cdConfirmado$]).pipe(
        filter(([[, cd]]) => !cd.loja_autonoma),
        filter(([[filial, cd], confirmado]) => confirmado || cd.id !== filial.centro_distribuicao_padrao_id),
        tap(([[filial, cd]]) => lembrarLoja(this.storage, filial, cd.id)),
      ),
    { dispatch: false },
  );

  getCentroDistribuicaoById$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CentroDistribuicaoActions.getCdPorId),
      switchMap(({ cdId }) =>
        this.centroDistribuicaoService.getCentroDistribuicaoById(cdId).pipe(
          mapLeitura({
            next: ({ data }) => CentroDistribuicaoActions.getCdPorIdSuccess({ cd: data }),
            error: (error) => CentroDistribuicaoActions.getCdPorIdFailure({ error }),
          }),
          takeUntil(this.actions$.pipe(ofType(...ESCOLHAS))),
        ),
      ),
    ),
  );

  /**
   * Selects the store of the open purchase. Does nothing if the cart has products: they belong to the store that is
   * selected now, so that store has to stay selected.
   */
  selecionarCdDaCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.getCompraEmProcessoSuccess),
      attachLatestOnce(this.cdFacade.cd$, this.carrinhoFacade.qtdItensCarrinho$),
      filter(([{ compra }, cd, qtdItens]) => qtdItens === 0 && compra.centro_distribuicao_id !== cd.id),
      map(([{ compra }]) => CentroDistribuicaoActions.getCdPorId({ cdId: compra.centro_distribuicao_id })),
    ),
  );

  getCentrosDistribuicaoRetirada$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CentroDistribuicaoActions.getCdsRetirada),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([{ cep }, filial]) =>
        this.centroDistribuicaoService.getCdsRetirada(filial.id, cep).pipe(
          mapLeitura({
            next: ({ data }) => CentroDistribuicaoActions.getCdsRetiradaSuccess({ cds: data }),
            error: (error) => CentroDistribuicaoActions.getCdsRetiradaFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /** After a move to another store, opens the page from the query parameter `goBack`. */
  voltarDepoisDaMudanca$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CentroDistribuicaoActions.migrarCdSuccess),
        tap(() => {
          const goBack = this.router.parseUrl(this.router.url).queryParamMap.get('goBack');
          if (goBack) void this.router.navigateByUrl(goBack);
        }),
      ),
    { dispatch: false },
  );

  migrarCentroDistribuicaoFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CentroDistribuicaoActions.migrarCdFailure),
        switchMap(({ error }) => {
          const { message, carrinho } = error.error?.error ?? {};
          if (!carrinho) {
            this.recusaService.mostrar(error);
            return EMPTY;
          }
          const aviso = { title: 'Atenção', subTitle: message, buttonConfirmText: 'Ok, entendi' };
          return this.dialogService
            .perguntar(aviso)
            .pipe(tap(() => this.cdFacade.setCentroDistribuicaoDoCarrinho(carrinho.centro_distribuicao_id)));
        }),
      ),
    { dispatch: false },
  );

  setCentroDistribuicaoDoCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CentroDistribuicaoActions.setCdDoCarrinho),
      switchMap(({ cdId }) =>
        this.centroDistribuicaoService.getCentroDistribuicaoById(cdId).pipe(
          mapLeitura({
            next: ({ data }) => CentroDistribuicaoActions.setCdDoCarrinhoSuccess({ cd: data }),
            error: (error) => CentroDistribuicaoActions.setCdDoCarrinhoFailure({ error }),
          }),
          takeUntil(this.actions$.pipe(ofType(...ESCOLHAS, CarrinhoActions.removeCarrinho))),
        ),
      ),
    ),
  );

  /**
   * Returns an action that selects the remembered store. Completes without a value if no store is remembered, or if the
   * request fails.
   */
  private lerLojaLembrada(filial: Filial) {
    const cdId = lojaLembrada(this.storage, filial);
    if (!cdId) return EMPTY;
    return this.centroDistribuicaoService.getCentroDistribuicaoById(cdId, true).pipe(
      refuseWithout(({ data: cd }) => !cd.exclusivo_televendas && !cd.loja_autonoma),
      map(({ data: cd }) => CentroDistribuicaoActions.setCdSelecionado({ cd })),
      catchError((recusa: ApiError) => {
        // A clear refusal means that customers can no longer choose the remembered store.
        if (!isIncerta(recusa)) esquecerLoja(this.storage, filial);
        return EMPTY;
      }),
    );
  }
}
