/*
 * Names the steps by which a customer swaps unavailable products for others.
 * `definirProdutoSubstituto` only states a wish: the effects answer it with
 * `atualizarProdutoSubstituto` or `removerProdutoSubstituto`, and the reducer stores just those
 * two outcomes. `adicionarItensAoCarrinho` carries no products, because the effects read the
 * replacements from the state.
 */
import { createAction, props } from '@ngrx/store';
import { type Produto } from '@app/core/models/produto';
import { type ProdutoIndisponivel } from '@app/core/models/substituicao';

/**
 * With `quantidade_maxima` 3, a `definirProdutoSubstituto` for 5 units leads to
 * `atualizarProdutoSubstituto` with 3; one for 0 units leads to `removerProdutoSubstituto`.
 */
export const SubstituirProdutoActions = {
  inserirProdutosIndisponiveis: createAction(
    '[Substituir Produto Page] Inserir indisponíveis produtos para substituicao',
    props<{ produtos: ProdutoIndisponivel[] }>(),
  ),
  definirProdutoSubstituto: createAction(
    '[Substituir Produto] Definir produto substituto',
    props<{ idProdutoIndisponivel: number; quantidade: number; produto: Produto }>(),
  ),
  atualizarProdutoSubstituto: createAction(
    '[Substituir Produto] Atualiza o produto substituto',
    props<{ produto: Produto & { quantidade: number }; idProdutoIndisponivel: number }>(),
  ),
  removerProdutoSubstituto: createAction(
    '[Substituir Produto] Remove o produto substituto',
    props<{ idProdutoIndisponivel: number }>(),
  ),
  setIdProdutoIndisponivel: createAction(
    '[Substituir Produto Page] Definir id do produto indisponível selecionado',
    props<{ idProdutoIndisponivel: number }>(),
  ),
  adicionarItensAoCarrinho: createAction('[Substituir Produto Page] Adiciona os itens substitutos ao carrinho'),
  resetProdutos: createAction('[Substituir Produto Page] Reseta itens substitutos e indisponíveis'),
};
