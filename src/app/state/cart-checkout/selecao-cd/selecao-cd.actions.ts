import { createAction, props } from '@ngrx/store';
import { type MudancaDoCarrinho, type Retidas } from '@app/state/cart-checkout/selecao-cd/mudancas';
import { type OQueFalta } from '@app/state/cart-checkout/selecao-cd/o-que-falta';

export const SelecaoCdActions = {
  /** `guardadas`: the changes of the cart that were saved before a reload. */
  initState: createAction('[SelecaoCd/Page] init state', props<{ guardadas: Retidas | null }>()),
  reter: createAction(
    '[SelecaoCd/Page] reter mudanca do carrinho',
    props<{ mudanca: MudancaDoCarrinho; falta: OQueFalta }>(),
  ),
  abrirEscolha: createAction('[SelecaoCd/Page] abrir escolha', props<{ origem: string }>()),
  /** `confirmando`: true while the app is still confirming the customer's choice of a store. */
  confirmarEscolha: createAction('[SelecaoCd/Page] confirmar escolha', props<{ confirmando: boolean }>()),
  /** Takes the waiting changes of the cart out of the state: they are dispatched again right after this action. */
  liberar: createAction('[SelecaoCd/Page] liberar mudancas retidas'),
  /**
   * Drops the waiting changes of the cart, because the customer has left the choice of a store or the login unfinished.
   */
  desistir: createAction('[SelecaoCd/Page] desistir das mudancas retidas'),
};
