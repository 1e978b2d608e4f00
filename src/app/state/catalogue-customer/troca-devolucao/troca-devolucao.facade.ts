import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { type Observable } from 'rxjs';
import { type MotivoReposicao, type SolicitacaoTrocaDevolucao } from '@app/core/models/compra';
import { type CompraTipo } from '@app/core/models/tabelas/compra-tipo';
import { type Texto, TextoWsService } from '@app/core/ws/clients/texto-ws.service';
import { TrocaDevolucaoService } from '@app/core/ws/clients/troca-devolucao.service';
import { TrocaDevolucaoActions } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.actions';
import { trocaDevolucaoSelectors } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.selectors';

@Injectable({ providedIn: 'root' })
export class TrocaDevolucaoFacade {
  private readonly store = inject(Store);
  private readonly textoWsService = inject(TextoWsService);
  private readonly trocaDevolucaoService = inject(TrocaDevolucaoService);

  readonly loading$ = this.store.select(trocaDevolucaoSelectors.isLoading);
  /** True if the store has accepted the request to exchange or return products. */
  readonly isFinished$ = this.store.select(trocaDevolucaoSelectors.getFinished);
  readonly compra$ = this.store.select(trocaDevolucaoSelectors.getCompra);

  getCompra(compraId: number): void {
    this.store.dispatch(TrocaDevolucaoActions.getCompra({ compraId }));
  }

  confirmaTrocaDevolucao(payload: SolicitacaoTrocaDevolucao): void {
    this.store.dispatch(TrocaDevolucaoActions.confirmaTrocaDevolucao({ payload }));
  }

  /** Reads the store's terms for exchanges or returns. `slug` names the page with these terms. */
  getTextoPorSlug(slug: string): Observable<Texto> {
    return this.textoWsService.getTextoPorSlug(slug);
  }

  getMotivos(tipo: CompraTipo): Observable<MotivoReposicao[]> {
    return this.trocaDevolucaoService.getMotivos(tipo);
  }
}
