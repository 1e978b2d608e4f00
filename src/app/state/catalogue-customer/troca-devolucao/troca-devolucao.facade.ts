/*
 * Serves the pages for exchanges and returns in two ways. The purchase goes through the store:
 * `getCompra` dispatches, and `compra$` shows the result. Reasons, texts and the request for an
 * exchange or return bypass the state, so their results and errors reach just the subscriber.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { combineLatest, filter, map, type Observable, switchMap, take, takeUntil } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { type WsResponse } from '@app/core/models/api';
import { type MotivoReposicao, type SolicitacaoTrocaDevolucao } from '@app/core/models/compra';
import { type CompraTipo } from '@app/core/models/tabelas/compra-tipo';
import { type Texto, TextoWsService } from '@app/core/ws/clients/texto-ws.service';
import { TrocaDevolucaoService } from '@app/core/ws/clients/troca-devolucao.service';
import { failOnRefusal } from '@app/core/ws/refusal';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';
import { TrocaDevolucaoActions } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.actions';
import { trocaDevolucaoSelectors } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.selectors';
import { endedLogins } from '@app/state/ended-logins';

@Injectable({ providedIn: 'root' })
export class TrocaDevolucaoFacade {
  private readonly store = inject(Store);
  private readonly compraApiService = inject(CompraApiService);
  private readonly textoWsService = inject(TextoWsService);
  private readonly trocaDevolucaoService = inject(TrocaDevolucaoService);
  private readonly endedLogins$ = endedLogins();

  readonly loading$ = this.store.select(trocaDevolucaoSelectors.isLoading);
  /**
   * Still shows the previous purchase while another one is loading, so check `loading$` too.
   */
  readonly compra$ = this.store.select(trocaDevolucaoSelectors.getCompra);

  /**
   * Emits nothing until both the branch and the selected distribution centre are known, then again
   * whenever one of them changes.
   */
  private readonly filialECd$ = combineLatest([
    this.store.select(filialSelectors.getData).pipe(filter((filial) => filial !== null)),
    this.store.select(centroDistribuicaoSelectors.getCdSelecionado).pipe(filter((cd) => cd !== null)),
  ]);

  getCompra(compraId: number): void {
    this.store.dispatch(TrocaDevolucaoActions.getCompra({ compraId }));
  }

  /**
   * Asks the store for an exchange or return. If the answer is lost, checks whether the store's list contains a new
   * exchange or return, so that the customer doesn't ask for it twice. A logout ends the stream without an answer.
   */
  confirmaTrocaDevolucao(payload: SolicitacaoTrocaDevolucao): Observable<WsResponse> {
    // `take(1)` fixes the branch and the centre; otherwise a later change of either would send the
    // request again. The list must be read before the write, because only the comparison reveals a
    // new entry: `antes` [3, 4] and `agora` [3, 4, 9] give success, while an unchanged list emits
    // nothing. If this first read fails, nothing is written. `failOnRefusal` comes after the check
    // and so sees its result too. `takeUntil` stands last to end every step above it at a logout.
    return this.filialECd$.pipe(
      take(1),
      switchMap(([filial, cd]) =>
        this.lerSolicitacoes(filial.id).pipe(
          switchMap((antes) =>
            this.trocaDevolucaoService.confirmaTrocaDevolucao(filial.id, cd.id, payload).pipe(
              conferirEscrita(
                this.lerSolicitacoes(filial.id).pipe(
                  filter((agora) => agora.some((id) => !antes.includes(id))),
                  map((): WsResponse => ({ success: true })),
                ),
              ),
            ),
          ),
        ),
      ),
      map(failOnRefusal),
      takeUntil(this.endedLogins$),
    );
  }

  /** Reads the store's terms for exchanges or returns. `slug` names the page with these terms. */
  getTextoPorSlug(slug: string): Observable<Texto> {
    return this.textoWsService.getTextoPorSlug(slug);
  }

  getMotivos(tipo: CompraTipo): Observable<MotivoReposicao[]> {
    return this.trocaDevolucaoService.getMotivos(tipo);
  }

  /** Emits the ids of the customer's exchanges and returns. */
  private lerSolicitacoes(filialId: number): Observable<number[]> {
    // The ids are enough to compare the lists before and after the write. With no earlier requests
    // the result is [], and then any id counts as new.
    return this.compraApiService.getTrocaDevolucao(filialId, true).pipe(map(({ data }) => data.map(({ id }) => id)));
  }
}
