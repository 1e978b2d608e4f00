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

/** The choice between delivery and pick-up, the types of delivery or pick-up on offer, and their time slots. */
@Injectable({ providedIn: 'root' })
export class TipoEntregaFacade {
  private readonly store = inject(Store);
  private readonly tipoEntregaApiService = inject(TipoEntregaApiService);
  private readonly preferenciasService = inject(PreferenciasService);

  private readonly filial$ = this.store.select(filialSelectors.getData).pipe(filter((filial) => filial !== null));
  readonly loading$ = this.store.select(tipoEntregasSelectors.isLoading);
  readonly loaded$ = this.store.select(tipoEntregasSelectors.isLoaded);
  readonly tiposEntregas$ = this.store.select(tipoEntregasSelectors.getAllTiposEntregasArray);
  readonly isEntrega$ = this.store.select(tipoEntregasSelectors.isEntrega);
  readonly tipoEntregaPadrao$ = this.store.select(tipoEntregasSelectors.tipoEntregaPadrao);
  readonly tipoEntregaSelecionado$ = this.store.select(tipoEntregasSelectors.getTipoEntregaSelecionada);
  readonly tipoEntregaIdSelecionado$ = this.store.select(tipoEntregasSelectors.getTipoEntregaSelecionadoId);
  /** True while the selected delivery type is read by its id, e.g. after a reload with an open purchase. */
  readonly buscandoSelecionado$ = this.store.select(tipoEntregasSelectors.isBuscandoSelecionada);
  /**
   * What couldn't be read: 'tipos' for the delivery types, 'horarios' for the selected type's time slots. Null if
   * nothing is missing.
   */
  readonly naoLidos$ = this.store.select(tipoEntregasSelectors.getNaoLidos);
  readonly horarioSelecionado$ = this.store.select(tipoEntregasSelectors.getHorarioSelecionado);
  readonly tipoEntregaEHorarioSelecionados$ = this.store.select(
    createSelector(
      tipoEntregasSelectors.getTipoEntregaSelecionada,
      tipoEntregasSelectors.getHorarioSelecionado,
      (tipoEntrega, horario) => [tipoEntrega, horario] as const,
    ),
  );

  readonly tiposDoEndereco$ = inject(Actions).pipe(
    ofType(TipoEntregasActions.getTiposEntregasEnderecoSuccess),
    map(({ tiposEntregas }) => tiposEntregas),
  );

  /**
   * Emits each time the selected delivery type was read again: a list with that type, or an empty list if the store no
   * longer offers it.
   */
  readonly tipoConferido$ = inject(Actions).pipe(
    ofType(TipoEntregasActions.getTipoEntregaPagamentoSuccess),
    map(({ tiposEntregas }) => tiposEntregas.filter(({ exclusivo_televendas }) => !exclusivo_televendas)),
  );

  /** Restores the customer's last choice between delivery and pick-up. */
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

  /** Emits false if the supermarket offers only pick-ups. */
  realizaEntrega(filialId: number) {
    return this.tipoEntregaApiService.realizaEntrega(filialId);
  }

  /** Returns the delivery fees for a CEP, without putting them into the state. */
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

  getTiposEntregasEndereco(): void {
    this.store.dispatch(TipoEntregasActions.getTiposEntregasEndereco());
  }

  getTipoEntregaPagamento(): void {
    this.store.dispatch(TipoEntregasActions.getTipoEntregaPagamento());
  }

  getTipoEntregaPadrao(enderecoId: number, totalItens: number, compraId: number): void {
    this.store.dispatch(TipoEntregasActions.getTipoEntregaPadrao({ enderecoId, totalItens, compraId }));
  }
}
