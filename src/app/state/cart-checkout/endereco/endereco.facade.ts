import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { asapScheduler, filter, map, observeOn, switchMap, take } from 'rxjs';
import { type Endereco } from '@app/core/models/endereco';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conhecer } from '@app/state/base/conhecer';
import { EnderecoActions } from '@app/state/cart-checkout/endereco/endereco.actions';
import { enderecoSelectors } from '@app/state/cart-checkout/endereco/endereco.selectors';
import { PreferenciasService } from '@app/state/catalogue-customer/preferencias/preferencias.service';

/** The customer's addresses, and the one that purchases go to. */
@Injectable({ providedIn: 'root' })
export class EnderecoFacade {
  private readonly store = inject(Store);
  private readonly preferenciasService = inject(PreferenciasService);

  readonly loading$ = this.store.select(enderecoSelectors.isLoading());
  readonly loaded$ = this.store.select(enderecoSelectors.isLoaded());
  readonly enderecosArray$ = this.store.select(enderecoSelectors.getAllEnderecosArray());
  /** Gives nothing until the store has told them. */
  readonly enderecosLidos$ = this.store
    .select(enderecoSelectors.getEnderecosLidos())
    .pipe(filter((enderecos) => enderecos !== null));
  readonly enderecosNaoLidos$ = this.store.select(enderecoSelectors.isNaoLidos());
  /** Those that the branch delivers to. */
  readonly enderecosEntregaArray$ = this.store.select(enderecoSelectors.getAllEnderecosEntregaArray());
  readonly enderecosEntregaLidos$ = this.store
    .select(enderecoSelectors.getEnderecosEntregaLidos())
    .pipe(filter((enderecos) => enderecos !== null));
  readonly enderecosEntregaNaoLidos$ = this.store.select(enderecoSelectors.isEntregaNaoLidos());
  readonly enderecoEntrega$ = this.store.select(enderecoSelectors.getEnderecoEntrega());
  readonly enderecoEntregaPerdido$ = this.store.select(enderecoSelectors.isEnderecoEntregaPerdido());
  /** Waits until a customer's delivery address is known, null if there is none, and fails where it can't be read. */
  readonly enderecoEntregaConhecido$ = conhecer(
    this.store.select(enderecoSelectors.isEnderecoEntregaConhecido()),
    () => this.getEnderecosEntrega(),
    inject(Actions).pipe(ofType(EnderecoActions.getEnderecosEntregaFailure)),
  ).pipe(
    // Addresses that arrive have one selected by themselves.
    observeOn(asapScheduler),
    switchMap(() => this.enderecoEntrega$.pipe(take(1))),
  );
  readonly enderecoSelecionado$ = this.store.select(enderecoSelectors.getEnderecoSelecionado());
  readonly possuiEnderecoCadastrado$ = this.store.select(enderecoSelectors.possuiEnderecoCadastrado());
  readonly temEnderecos$ = this.store.select(enderecoSelectors.temEnderecos());
  readonly isNovoParaEntrega$ = this.store.select(enderecoSelectors.isNovoParaEntrega());
  /** Each address that the customer adds, as soon as the store has it. */
  readonly enderecoAdicionado$ = inject(Actions).pipe(
    ofType(EnderecoActions.saveEnderecoSuccess),
    attachLatestOnce(this.enderecoSelecionado$),
    filter(([, alterado]) => alterado === null),
    map(([{ endereco }]) => endereco),
  );
  /** The end of each save, well or not. */
  readonly saveRespondido$ = inject(Actions).pipe(
    ofType(EnderecoActions.saveEnderecoSuccess, EnderecoActions.saveEnderecoFailure),
  );

  /**
   * Brings back the delivery address that the customer last chose, as the store has it now: it may have been changed
   * or deleted on another device.
   */
  init(): void {
    this.preferenciasService.carregarPreferencias().subscribe((preferencias) => {
      if (preferencias?.enderecoEntrega) this.getEnderecosEntrega();
    });
  }

  getEnderecos(): void {
    this.store.dispatch(EnderecoActions.getEnderecos());
  }

  getEnderecosEntrega(): void {
    this.store.dispatch(EnderecoActions.getEnderecosEntrega());
  }

  selectEndereco(enderecoSelecionadoId: number | null | undefined): void {
    this.store.dispatch(EnderecoActions.selectEndereco({ enderecoSelecionadoId }));
  }

  /** Before the form opens: what is saved there is in force at once. */
  novoEnderecoDeEntrega(): void {
    this.store.dispatch(EnderecoActions.selectEndereco({ enderecoSelecionadoId: null, paraEntrega: true }));
  }

  selectEnderecoEntrega(enderecoEntregaSelecionadoId: number | null | undefined): void {
    this.store.dispatch(EnderecoActions.selectEnderecoEntrega({ enderecoEntregaSelecionadoId }));
  }

  /** Without an address to open afterwards, the customer goes back to where the form was opened. */
  saveEndereco(endereco: Endereco, urlToRedirect: string): void {
    this.store.dispatch(EnderecoActions.saveEndereco({ endereco, urlToRedirect }));
  }

  deleteEndereco(enderecoId: number): void {
    this.store.dispatch(EnderecoActions.deleteEndereco({ enderecoId }));
  }

  /** For a visitor's screen alone. */
  setEnderecoCep(endereco: Endereco): void {
    this.store.dispatch(EnderecoActions.setEnderecoCep({ endereco }));
  }
}
