import { type Action, createAction, props } from '@ngrx/store';

export const SelecaoCdActions = {
  /** With what a reload has left waiting. */
  initState: createAction(
    '[SelecaoCd/Page] init state',
    props<{ deixadas: { retidas: Readonly<Record<string, Action>>; origem: string | null } | null }>(),
  ),
  /** `chave` names what it changes: the latest change of each counts. */
  reter: createAction('[SelecaoCd/Page] reter mudanca do carrinho', props<{ chave: string; mudanca: Action }>()),
  abrirEscolha: createAction('[SelecaoCd/Page] abrir escolha', props<{ origem: string }>()),
  deixarEscolha: createAction('[SelecaoCd/Page] deixar escolha'),
  /** The customer has confirmed, and what that leads to isn't known yet. */
  confirmarEscolha: createAction('[SelecaoCd/Page] confirmar escolha', props<{ confirmando: boolean }>()),
  /** `enviando`: they go into the cart. */
  soltar: createAction('[SelecaoCd/Page] soltar mudancas retidas', (enviando = false) => ({ enviando })),
  permitirAtualizarItemCarrinho: createAction(
    '[SelecaoCd/Page] permitir atualizar carrinho de cliente',
    props<{ permitirAtualizarItemCarrinho: boolean }>(),
  ),
};
