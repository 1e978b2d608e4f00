import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { asapScheduler, filter, map, type Observable, observeOn, switchMap, take } from 'rxjs';
import { type Endereco } from '@app/core/models/endereco';
import { conhecer } from '@app/state/base/conhecer';
import { sendAndAwait } from '@app/state/base/send-and-await';
import { EnderecoActions } from '@app/state/cart-checkout/endereco/endereco.actions';
import { enderecoSelectors } from '@app/state/cart-checkout/endereco/endereco.selectors';
import { PreferenciasService } from '@app/state/catalogue-customer/preferencias/preferencias.service';

@Injectable({ providedIn: 'root' })
export class EnderecoFacade {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly preferenciasService = inject(PreferenciasService);

  readonly loading$ = this.store.select(enderecoSelectors.isLoading);
  readonly loaded$ = this.store.select(enderecoSelectors.isLoaded);
  readonly enderecosArray$ = this.store.select(enderecoSelectors.getAllEnderecosArray);
  readonly enderecosLidos$ = this.store
    .select(enderecoSelectors.getEnderecosLidos)
    .pipe(filter((enderecos) => enderecos !== null));
  readonly enderecosNaoLidos$ = this.store.select(enderecoSelectors.isNaoLidos);
  /** The addresses that the supermarket delivers to. */
  readonly enderecosEntregaArray$ = this.store.select(enderecoSelectors.getAllEnderecosEntregaArray);
  readonly enderecosEntregaLidos$ = this.store
    .select(enderecoSelectors.getEnderecosEntregaLidos)
    .pipe(filter((enderecos) => enderecos !== null));
  readonly enderecosEntregaNaoLidos$ = this.store.select(enderecoSelectors.isEntregaNaoLidos);
  readonly enderecoEntrega$ = this.store.select(enderecoSelectors.getEnderecoEntrega);
  readonly enderecoEntregaPerdido$ = this.store.select(enderecoSelectors.isEnderecoEntregaPerdido);
  /**
   * The delivery address, or null if there is none. Emits nothing until the addresses are read, and fails if they can't
   * be read.
   */
  readonly enderecoEntregaConhecido$ = conhecer(
    this.store.select(enderecoSelectors.isEnderecoEntregaConhecido),
    () => this.getEnderecosEntrega(),
    this.actions$.pipe(ofType(EnderecoActions.getEnderecosEntregaFailure)),
  ).pipe(
    // Wait for a tick: when the addresses arrive, `autoSelectEnderecoEntrega$` first has to select one of them.
    observeOn(asapScheduler),
    switchMap(() => this.enderecoEntrega$.pipe(take(1))),
  );
  readonly enderecoSelecionado$ = this.store.select(enderecoSelectors.getEnderecoSelecionado);
  readonly possuiEnderecoCadastrado$ = this.store.select(enderecoSelectors.possuiEnderecoCadastrado);
  readonly temEnderecos$ = this.store.select(enderecoSelectors.temEnderecos);
  readonly isNovoParaEntrega$ = this.store.select(enderecoSelectors.isNovoParaEntrega);
  readonly enderecoAdicionado$ = this.actions$.pipe(
    ofType(EnderecoActions.saveEnderecoSuccess),
    filter(({ pedido }) => !pedido.id),
    map(({ endereco }) => endereco),
  );

  /**
   * Reads the addresses if the customer has chosen a delivery address before. An effect then selects that address
   * again.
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

  /**
   * Call this before opening the address form: the address that the customer adds there becomes the delivery address.
   */
  novoEnderecoDeEntrega(): void {
    this.store.dispatch(EnderecoActions.selectEndereco({ enderecoSelecionadoId: null, paraEntrega: true }));
  }

  selectEnderecoEntrega(enderecoEntregaSelecionadoId: number | null | undefined): void {
    this.store.dispatch(EnderecoActions.selectEnderecoEntrega({ enderecoEntregaSelecionadoId }));
  }

  /** Saves the address on subscription, and emits once whether that succeeded. */
  saveEndereco(endereco: Endereco, paraEntrega = false): Observable<boolean> {
    return this.actions$.pipe(
      ofType(EnderecoActions.saveEnderecoSuccess, EnderecoActions.saveEnderecoFailure),
      sendAndAwait('pedido', endereco, (pedido) =>
        this.store.dispatch(EnderecoActions.saveEndereco({ pedido, paraEntrega })),
      ),
    );
  }

  /** Deletes the address on subscription, and emits once whether that succeeded. */
  deleteEndereco(enderecoId: number): Observable<boolean> {
    return this.actions$.pipe(
      ofType(EnderecoActions.deleteEnderecoSuccess, EnderecoActions.deleteEnderecoFailure),
      sendAndAwait('enderecoId', enderecoId, () => this.store.dispatch(EnderecoActions.deleteEndereco({ enderecoId }))),
    );
  }

  /** Sets a visitor's delivery address, which has only a CEP. */
  setEnderecoCep(endereco: Endereco): void {
    this.store.dispatch(EnderecoActions.setEnderecoCep({ endereco }));
  }
}
