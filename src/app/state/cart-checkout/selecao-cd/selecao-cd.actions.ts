import { createAction, props } from '@ngrx/store';
import { type Mudanca, type Retidas } from '@app/state/cart-checkout/selecao-cd/mudancas';
import { type OQueFalta } from '@app/state/cart-checkout/selecao-cd/o-que-falta';

export const SelecaoCdActions = {
  /** `guardadas`: the changes that still waited at the last reload. */
  initState: createAction('[SelecaoCd/Page] init state', props<{ guardadas: Retidas | null }>()),
  reter: createAction('[SelecaoCd/Page] reter mudanca do carrinho', props<{ mudanca: Mudanca; falta: OQueFalta }>()),
  /** `origem`: the page to which the customer returns. */
  abrirEscolha: createAction('[SelecaoCd/Page] abrir escolha', props<{ origem: string }>()),
  /** The customer has confirmed a choice, and what that leads to isn't known yet. */
  confirmarEscolha: createAction('[SelecaoCd/Page] confirmar escolha', props<{ confirmando: boolean }>()),
  /** The changes that have waited are dispatched again. */
  liberar: createAction('[SelecaoCd/Page] liberar mudancas retidas'),
  /** The customer has left without a choice or a login: the changes are dropped. */
  desistir: createAction('[SelecaoCd/Page] desistir das mudancas retidas'),
};
