/*
 * Carries out the requests for the customer's addresses: reads them, saves and deletes them, and
 * reports the outcome as actions. Reads give way to a newer read, while writes wait for each
 * other. After a successful write, both address lists are read again and a message appears. If the
 * outcome of adding or deleting an address is uncertain, the address list serves as evidence of
 * what happened.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { concatMap, filter, map, merge, mergeMap, type Observable, switchMap, tap } from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { insistir } from '@app/core/api/insistir';
import { type ApiError } from '@app/core/models/api';
import { type Endereco } from '@app/core/models/endereco';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { EnderecoActions } from '@app/state/cart-checkout/endereco/endereco.actions';
import { enderecoSelectors } from '@app/state/cart-checkout/endereco/endereco.selectors';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class EnderecoEffects {
  private readonly actions$ = inject(Actions);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly messageService = inject(MessageService);
  /**
   * A signal, so that `adicionar` can take the current list synchronously just before it sends its
   * request.
   */
  private readonly enderecosLidos = inject(Store).selectSignal(enderecoSelectors.getEnderecosLidos);

  /**
   * `switchMap` drops the answer to an older read, so it can't replace the list from a newer one.
   */
  getEnderecosDoCliente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.getEnderecos),
      switchMap(() =>
        this.clienteApiService.getEnderecosCliente().pipe(
          mapLeitura({
            next: (enderecos) => EnderecoActions.getEnderecosSuccess({ enderecos }),
            error: (error: ApiError) => EnderecoActions.getEnderecosFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Kept apart from `getEnderecosDoCliente$` because this list depends on the selected `filial`,
   * whose id goes into the request.
   */
  getEnderecosEntregaDoCliente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.getEnderecosEntrega),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([, filial]) =>
        this.clienteApiService.getEnderecosEntrega(filial.id).pipe(
          mapLeitura({
            next: (enderecos) => EnderecoActions.getEnderecosEntregaSuccess({ enderecos }),
            error: (error: ApiError) => EnderecoActions.getEnderecosEntregaFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * `concatMap` sends saves one after another in the order they were requested; with `switchMap`,
   * a second save would drop the answer to the first. An address with an id is edited, one without
   * is added. Failures are turned into actions inside the inner stream, so one refused save
   * doesn't end the effect.
   */
  saveEndereco$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.saveEndereco),
      attachLatestOnce(this.filialFacade.filial$),
      concatMap(([{ pedido, paraEntrega }, filial]) =>
        (pedido.id
          ? // This request may be repeated: the same change sent twice does no harm.
            this.clienteApiService.editEnderecoCliente(pedido).pipe(insistir())
          : this.adicionar(filial.id, pedido)
        ).pipe(
          mapResponse({
            next: (endereco) => EnderecoActions.saveEnderecoSuccess({ pedido, paraEntrega, endereco }),
            error: (error: ApiError) => EnderecoActions.saveEnderecoFailure({ pedido, error }),
          }),
        ),
      ),
    ),
  );

  /**
   * If it is uncertain whether the deletion worked, the addresses are read and the id is looked
   * up. Deleting 7 counts as done if the list is now 3 and 5. If 7 is still there, `filter` lets
   * nothing through, so the read doesn't confirm the deletion.
   */
  deleteEndereco$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.deleteEndereco),
      concatMap(({ enderecoId }) =>
        this.clienteApiService.deleteEnderecoCliente(enderecoId).pipe(
          conferirEscrita<boolean | undefined>(
            this.clienteApiService.getEnderecosCliente(true).pipe(
              filter((enderecos) => !enderecos.some(({ id }) => id === enderecoId)),
              map(() => true),
            ),
          ),
          mapResponse({
            next: () => EnderecoActions.deleteEnderecoSuccess({ enderecoId }),
            error: (error: ApiError) => EnderecoActions.deleteEnderecoFailure({ enderecoId, error }),
          }),
        ),
      ),
    ),
  );

  /**
   * One change leads to two reads, because the two lists come from different requests and a saved
   * or deleted address can affect both.
   */
  getEnderecosAfterChange$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.saveEnderecoSuccess, EnderecoActions.deleteEnderecoSuccess),
      mergeMap(() => [EnderecoActions.getEnderecos(), EnderecoActions.getEnderecosEntrega()]),
    ),
  );

  /**
   * The wording depends on `pedido`, the address as it was sent: a new one has no id there,
   * whereas the saved `endereco` has one. The stream emits texts, not actions, hence `dispatch:
   * false`.
   */
  showMessage$ = createEffect(
    () =>
      merge(
        this.actions$.pipe(
          ofType(EnderecoActions.saveEnderecoSuccess),
          map(({ pedido }) => (pedido.id ? 'Endereço atualizado com sucesso' : 'Endereço cadastrado com sucesso')),
        ),
        this.actions$.pipe(
          ofType(EnderecoActions.deleteEnderecoSuccess),
          map(() => 'Endereço removido'),
        ),
      ).pipe(tap((message) => this.messageService.openSuccessMessage(message, 2))),
    { dispatch: false },
  );

  getEnderecosFailure$ = mostrarRecusa(EnderecoActions.getEnderecosFailure);
  saveEnderecoFailure$ = mostrarRecusa(EnderecoActions.saveEnderecoFailure);
  deleteEnderecoFailure$ = mostrarRecusa(EnderecoActions.deleteEnderecoFailure);

  /**
   * Adds an address without simply repeating the request, since a second one could create the
   * address twice.
   */
  private adicionar(filialId: number, pedido: Endereco): Observable<Endereco> {
    // Must be taken before the request: a list read afterwards could already contain the new
    // address, and nothing would look new. With 3 and 5 before and 3, 5 and 8 after, 8 is the new
    // address. If no list had been read, no address counts as new and the outcome stays
    // unconfirmed.
    const antes = this.enderecosLidos();
    return this.clienteApiService.addEnderecoCliente(filialId, pedido).pipe(
      // If it is uncertain whether the address was saved, read the addresses: one that wasn't in the list before is the
      // new address.
      conferirEscrita(
        this.clienteApiService.getEnderecosCliente(true).pipe(
          map((enderecos) => enderecos.find(({ id }) => antes?.every((um) => um.id !== id))),
          filter((novo) => novo !== undefined),
        ),
      ),
    );
  }
}
