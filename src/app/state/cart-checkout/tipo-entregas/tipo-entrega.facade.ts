import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { createSelector, Store } from '@ngrx/store';
import { filter, map, switchMap, take } from 'rxjs';
import { TipoEntregaApiService } from '@app/core/api/clients/tipo-entrega-api.service';
import { type Horario } from '@app/core/models/tipo-entrega';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';
import { tipoEntregasSelectors } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.selectors';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';
import { PreferenciasService } from '@app/state/catalogue-customer/preferencias/preferencias.service';

/** How and when a purchase reaches the customer. */
@Injectable({ providedIn: 'root' })
export class TipoEntregaFacade {
  private readonly store = inject(Store);
  private readonly tipoEntregaApiService = inject(TipoEntregaApiService);
  private readonly preferenciasService = inject(PreferenciasService);

  private readonly filial$ = this.store.select(filialSelectors.getData()).pipe(filter((filial) => filial !== null));
  readonly loading$ = this.store.select(tipoEntregasSelectors.isLoading());
  readonly loaded$ = this.store.select(tipoEntregasSelectors.isLoaded());
  readonly tiposEntregas$ = this.store.select(tipoEntregasSelectors.getAllTiposEntregasArray());
  readonly isEntrega$ = this.store.select(tipoEntregasSelectors.isEntrega());
  readonly tipoEntregaPadrao$ = this.store.select(tipoEntregasSelectors.tipoEntregaPadrao());
  readonly tipoEntregaSelecionado$ = this.store.select(tipoEntregasSelectors.getTipoEntregaSelecionada());
  readonly tipoEntregaIdSelecionado$ = this.store.select(tipoEntregasSelectors.getTipoEntregaSelecionadoId());
  /** The selected type is being looked up: only its id is known. */
  readonly buscandoSelecionado$ = this.store.select(tipoEntregasSelectors.isBuscandoSelecionada());
  /** What the store couldn't tell: 'tipos', or 'horarios' of the selected type. */
  readonly naoLidos$ = this.store.select(tipoEntregasSelectors.getNaoLidos());
  readonly horarioSelecionado$ = this.store.select(tipoEntregasSelectors.getHorarioSelecionado());
  readonly tipoEntregaEHorarioSelecionados$ = this.store.select(
    createSelector(
      tipoEntregasSelectors.getTipoEntregaSelecionada(),
      tipoEntregasSelectors.getHorarioSelecionado(),
      (tipoEntrega, horario) => [tipoEntrega, horario] as const,
    ),
  );

  /** Each answer to the question what is offered for the delivery address. */
  readonly tiposDoEndereco$ = inject(Actions).pipe(
    ofType(TipoEntregasActions.getTiposEntregasEnderecoSuccess),
    map(({ tiposEntregas }) => tiposEntregas),
  );

  /** Each answer to the question whether the selected type is still offered: that type, or nothing. */
  readonly tipoConferido$ = inject(Actions).pipe(
    ofType(TipoEntregasActions.getTipoEntregaPagamentoSuccess),
    map(({ tiposEntregas }) => tiposEntregas.filter(({ exclusivo_televendas }) => !exclusivo_televendas)),
  );

  /** Brings back whether the customer last wanted a delivery or a pick-up. */
  init(): void {
    this.preferenciasService.carregarPreferencias().subscribe((preferencias) => {
      const isEntrega = preferencias?.isEntrega;
      if (isEntrega !== undefined && isEntrega !== null) this.setFormaEntrega(isEntrega);
    });
  }

  setFormaEntrega(isEntrega: boolean): void {
    this.preferenciasService.setIsEntrega(isEntrega);
    this.store.dispatch(TipoEntregasActions.setFormaEntrega({ isEntrega }));
  }

  /** Whether the branch delivers at all; changes no state. */
  realizaEntrega(filialId: number) {
    return this.tipoEntregaApiService.realizaEntrega(filialId);
  }

  /** What each way to a CEP costs; changes no state. */
  getFretesPorCep(cep: string) {
    return this.filial$.pipe(
      take(1),
      switchMap(({ id }) => this.tipoEntregaApiService.getFretesPorCep(id, cep)),
    );
  }

  selectTipoEntrega(tipoEntregaId: number): void {
    this.store.dispatch(TipoEntregasActions.selectTipoEntrega({ tipoEntregaId }));
  }

  selectHorarioTipoEntrega(horarioTipoEntrega: Horario): void {
    this.store.dispatch(TipoEntregasActions.selectHorarioTipoEntrega({ horarioTipoEntrega }));
  }

  resetTiposEntrega(): void {
    this.store.dispatch(TipoEntregasActions.resetTiposEntrega());
  }

  resetTiposEntregaSelecionada(): void {
    this.store.dispatch(TipoEntregasActions.resetTiposEntregaSelecionada());
  }

  getTiposEntregasEndereco(showLoading = false): void {
    this.store.dispatch(TipoEntregasActions.getTiposEntregasEndereco({ showLoading }));
  }

  getTipoEntregaPagamento(showLoading = false): void {
    this.store.dispatch(TipoEntregasActions.getTipoEntregaPagamento({ showLoading }));
  }

  getTipoEntregaPadrao(enderecoId: number, totalItens: number, compraId: number): void {
    this.store.dispatch(TipoEntregasActions.getTipoEntregaPadrao({ enderecoId, totalItens, compraId }));
  }
}
