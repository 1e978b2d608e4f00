/*
 * Keeps the delivery chosen for an open purchase in storage, and removes it when the purchase
 * ends. Selecting a time slot or creating a purchase triggers a save, which combines the current
 * purchase with the selected type, slot and form of delivery. The entry is stored under a key made
 * of purchase and login, the same key with which `injectEntregaDaCompra` looks it up. Neither
 * effect dispatches an action.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { tap } from 'rxjs';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import {
  donoDaEntrega,
  ENTREGA_DA_COMPRA,
  type EntregaDaCompra,
} from '@app/state/cart-checkout/tipo-entregas/entrega-da-compra';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';

/** The store hears of another delivery for an open purchase only with the payment: until then a reload mustn't lose it. */
@Injectable()
export class GuardarEntregaEffects {
  private readonly actions$ = inject(Actions);
  private readonly storage = inject(Storage);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);

  /**
   * Both triggers are needed: a slot chosen before the purchase exists can't be saved yet, so the
   * creation of the purchase saves it, while a slot changed later is saved by its own action.
   */
  guardarEntrega$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(TipoEntregasActions.selectHorarioTipoEntrega, CompraEmProcessoActions.criarCompraSuccess),
        attachLatestOnce(
          this.compraProviderFacade.compraGuardada$,
          this.tipoEntregaFacade.tipoEntregaIdSelecionado$,
          this.tipoEntregaFacade.horarioSelecionado$,
          this.tipoEntregaFacade.isEntrega$,
        ),
        tap(([, compra, id, horario, isEntrega]) => {
          // If one part is missing, nothing is written and an earlier entry stays as it is.
          if (!compra || !id || !horario) return;
          const entrega: EntregaDaCompra = { id, retirada: !isEntrega, horario_selecionado: horario };
          const dono = donoDaEntrega(compra.id, this.clienteTokenService.marca());
          // Writes a new object with a single key, so saving for purchase 8 drops what was stored
          // for purchase 7. For purchase 12 and a mark of `m` the key is `12 m`.
          this.storage.setItem(ENTREGA_DA_COMPRA, JSON.stringify({ [dono]: entrega }));
        }),
      ),
    { dispatch: false },
  );

  /**
   * Removes the whole stored value, whichever purchase it belongs to. `dispatch: false` is
   * required because the stream emits something other than an action to be dispatched.
   */
  esquecerEntrega$ = createEffect(
    () => this.compraEmProcessoFacade.compraEncerrada$.pipe(tap(() => this.storage.removeItem(ENTREGA_DA_COMPRA))),
    { dispatch: false },
  );
}
