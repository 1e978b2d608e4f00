import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import {
  catchError,
  combineLatest,
  concat,
  defer,
  EMPTY,
  exhaustMap,
  filter,
  finalize,
  map,
  merge,
  of,
  retry,
  skipWhile,
  switchMap,
  take,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { CentroDistribuicaoService } from '@app/core/api/clients/centro-distribuicao.service';
import { insistir } from '@app/core/api/insistir';
import { refuseWithout } from '@app/core/api/refuse-without';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { GoBackService } from '@app/core/device/go-back.service';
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
import { lembrarLoja, lojaLembrada } from '@app/state/cart-checkout/centro-distribuicao/loja-lembrada';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** Newer than any reading that is still on its way. */
const ESCOLHAS = [
  CentroDistribuicaoActions.migrarCdSuccess,
  CentroDistribuicaoActions.setCdSelecionado,
  CentroDistribuicaoActions.setCdDoCarrinhoSuccess,
] as const;

@Injectable()
export class CentroDistribuicaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly goBackService = inject(GoBackService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly centroDistribuicaoService = inject(CentroDistribuicaoService);
  private readonly dialogService = inject(DialogService);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly recusaService = inject(RecusaService);
  private readonly storage = inject(Storage);

  /**
   * A start goes on in the store that the last one was left in. Where there was none, or it sells here no more, the
   * branch's default is selected, unconfirmed. Nothing goes without one: they are asked for until one comes.
   */
  getCentroDistribuicaoInicial$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FilialActions.getFilialPorLumetraFilialIdSuccess),
      switchMap(({ filial }) => {
        const deAntes$ = defer(() => this.lojaDeAntes(filial));
        const padrao$ = this.centroDistribuicaoService
          .getCentroDistribuicaoById(filial.centro_distribuicao_padrao_id, true)
          .pipe(map(({ data: cd }) => CentroDistribuicaoActions.getCdPorIdSuccess({ cd })));
        // The default tells that a gap is over, but not that the other one can't be read.
        return concat(deAntes$, padrao$.pipe(switchMap((padrao) => concat(deAntes$, of(padrao))))).pipe(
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

  /** Nobody comes back for an autonomous store. The default counts only where somebody had to choose it. */
  lembrarLoja$ = createEffect(
    () =>
      combineLatest([
        this.cdFacade.filialECdSelecionado$,
        this.cdFacade.cdConfirmado$,
        this.parametrosFacade.selecaoCdObrigatorio$,
      ]).pipe(
        // Nobody has chosen what a start had to fall back to.
        skipWhile(([[filial, cd], confirmado]) => !confirmado && cd.id === filial.centro_distribuicao_padrao_id),
        filter(([[, cd]]) => !cd.loja_autonoma),
        tap(([[filial, cd], confirmado, escolhaObrigatoria]) => {
          const isEscolhida = cd.id !== filial.centro_distribuicao_padrao_id || (confirmado && escolhaObrigatoria);
          lembrarLoja(this.storage, filial, isEscolhida ? cd.id : null);
        }),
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
   * A purchase in process goes on in the centre that it was made for, whatever the start has selected. A visitor's
   * cart, about which the customer is asked after the login, stays in its own.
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

  /** Back to where the customer came from; the target is a route of the app, never an address. */
  cdConfirmado$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CentroDistribuicaoActions.migrarCdSuccess),
        tap(({ cd }) => {
          const goBack = this.router.parseUrl(this.router.url).queryParamMap.get('goBack');
          if (cd.loja_autonoma) this.goBackService.leave('/entrega-retirada');
          else if (goBack) void this.router.navigateByUrl(goBack);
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

  /** Whoever leaves the page before the last answer wants it no more. */
  validarCentroDistribuicao$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CentroDistribuicaoActions.validarCdAutonomo),
        attachLatestOnce(this.cdFacade.filialECdSelecionado$),
        exhaustMap(([{ cdId }, [filial, atual]]) => {
          this.cdFacade.entrandoNaLoja.set(true);
          return this.centroDistribuicaoService.validarCentroDistribuicaoAutonomo(filial.id, cdId).pipe(
            switchMap(({ compra_processo, cd }) =>
              (compra_processo ? this.cancelarCompra() : of(true)).pipe(
                filter((prosseguir) => prosseguir),
                switchMap(() => this.cdFacade.moverPara(atual.id, cd)),
              ),
            ),
            catchError((error: ApiError) => {
              this.recusaService.mostrar(error);
              return EMPTY;
            }),
            takeUntil(this.router.events.pipe(filter((event) => event instanceof NavigationEnd))),
            finalize(() => this.cdFacade.entrandoNaLoja.set(false)),
          );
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

  /** Nothing where that can't be read. Only a plain no forgets it. */
  private lojaDeAntes(filial: Filial) {
    const lembrada = lojaLembrada(this.storage, filial);
    if (!lembrada) return EMPTY;
    return this.centroDistribuicaoService.getCentroDistribuicaoById(lembrada, true).pipe(
      refuseWithout(({ data: cd }) => !cd.exclusivo_televendas && !cd.loja_autonoma),
      insistir(3),
      map(({ data: cd }) => CentroDistribuicaoActions.setCdSelecionado({ cd })),
      catchError((recusa: ApiError) => {
        if (!isIncerta(recusa)) lembrarLoja(this.storage, filial, null);
        return EMPTY;
      }),
    );
  }

  private cancelarCompra() {
    return this.dialogService.perguntar({
      title: 'Compra não finalizada',
      subTitle: 'Sua compra está em processo de finalização. Deseja cancelar a compra e prosseguir?',
      buttonConfirmText: 'Sim',
      buttonCancelText: 'Não',
    });
  }
}
