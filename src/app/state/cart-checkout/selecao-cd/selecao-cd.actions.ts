import { createAction, props } from '@ngrx/store';
import { type ItemParaAtualizarCarrinho } from '@app/core/models/item-carrinho';

export type MudancaRetida = ItemParaAtualizarCarrinho & { item: object };

export const SelecaoCdActions = {
  initState: createAction('[SelecaoCd/Page] init state'),
  setItemParaAtualizarCarrinho: createAction(
    '[SelecaoCd/Page] set item para atualizar carrinho de cliente',
    props<MudancaRetida>(),
  ),
  permitirAtualizarItemCarrinho: createAction(
    '[SelecaoCd/Page] permitir atualizar carrinho de cliente',
    props<{ permitirAtualizarItemCarrinho: boolean }>(),
  ),
  setCompraIdArmazenado: createAction(
    '[SelecaoCd/Page] set compra id armazenado de compra',
    props<{ compraIdArmazenado: number | null }>(),
  ),
  setListaIdArmazenado: createAction(
    '[SelecaoCd/Page] set lista id armazenado de lista',
    props<{ listaIdArmazenado: number | null }>(),
  ),
  setListaIngredientesIdArmazenado: createAction(
    '[SelecaoCd/Page] set lista id armazenado de lista de ingredientes',
    props<{ listaIngredientesIdArmazenado: number | null }>(),
  ),
};
