import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { catchError, concatMap, defer, filter, map, type Observable, of, switchMap, tap, throwError } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError, type WsResponse } from '@app/core/models/api';
import { TrocaDevolucaoService } from '@app/core/ws/clients/troca-devolucao.service';
import { failOnRefusal } from '@app/core/ws/refusal';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { forgetAt } from '@app/state/base/forget-at';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { TrocaDevolucaoActions } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.actions';

const FEITA: WsResponse = { success: true };

const temNova = (agora: number[] | null, antes: number[] | null): boolean =>
  Boolean(antes && agora?.some((id) => !antes.includes(id)));

@Injectable()
export class TrocaDevolucaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly trocaDevolucaoService = inject(TrocaDevolucaoService);
  private readonly compraApiService = inject(CompraApiService);
  private readonly cdFacade = inject(CdFacade);
  private readonly filialFacade = inject(FilialFacade);

  getCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TrocaDevolucaoActions.getCompra),
      attachLatest(this.filialFacade.filial$),
      switchMap(([{ compraId }, filial]) =>
        this.trocaDevolucaoService.getDetalhesDaCompra(filial.id, compraId).pipe(
          mapLeitura({
            next: (compra) => TrocaDevolucaoActions.getCompraSuccess({ compra }),
            error: (error: ApiError) => TrocaDevolucaoActions.getCompraFailure({ error }),
          }),
        ),
      ),
      // A late answer would pass for that to the request.
      forgetAt(this.actions$, TrocaDevolucaoActions.confirmaTrocaDevolucao),
    ),
  );

  /** Sent twice it would be two: the requests from before tell whether a lost answer stood for a new one. */
  confirmaTrocaDevolucao$ = createEffect(() =>
    defer(() => {
      /** The last one, if nobody could tell whether it was made: the next press looks for it first. */
      let emDuvida: { conteudo: string; antes: number[] } | null = null;
      return this.actions$.pipe(
        ofType(TrocaDevolucaoActions.confirmaTrocaDevolucao),
        attachLatestOnce(this.cdFacade.filialECdSelecionado$),
        concatMap(([{ payload }, [filial, cd]]) => {
          const conteudo = JSON.stringify(payload);
          const antesDaDuvida = emDuvida?.conteudo === conteudo ? emDuvida.antes : null;
          return this.solicitacoes(filial.id).pipe(
            catchError((error: ApiError) => (antesDaDuvida || isIncerta(error) ? throwError(() => error) : of(null))),
            switchMap((agora) => {
              const antes = antesDaDuvida ?? agora;
              if (temNova(agora, antes)) return of(FEITA);
              return this.trocaDevolucaoService.confirmaTrocaDevolucao(filial.id, cd.id, payload).pipe(
                conferirEscrita(
                  this.solicitacoes(filial.id, true).pipe(
                    filter((depois) => temNova(depois, antes)),
                    map(() => FEITA),
                  ),
                ),
                tap({
                  error: (error: ApiError) => (emDuvida = antes && isIncerta(error) ? { conteudo, antes } : null),
                }),
              );
            }),
            tap(() => (emDuvida = null)),
            map(failOnRefusal),
            mapResponse({
              next: (pedido) => TrocaDevolucaoActions.confirmaTrocaDevolucaoSuccess({ pedido }),
              error: (error: ApiError) => TrocaDevolucaoActions.confirmaTrocaDevolucaoFailure({ error }),
            }),
          );
        }),
      );
    }),
  );

  confirmaTrocaDevolucaoFailure$ = mostrarRecusa(TrocaDevolucaoActions.confirmaTrocaDevolucaoFailure);

  private solicitacoes(filialId: number, calada = false): Observable<number[]> {
    return this.compraApiService.getTrocaDevolucao(filialId, calada).pipe(map(({ data }) => data.map(({ id }) => id)));
  }
}
