/*
 * Handles exchanges and returns: shows the purchase with its products, lists the reasons to choose
 * from and takes the request, which `mundo.compras.solicitar` turns into a new `pedido`.
 */
import { localizacaoArquivos } from '../../conta/loja.ts';
import { clienteLogado } from '../../http/cabecalhos.ts';
import { Recusa } from '../../http/recusa.ts';
import type { Parte } from '../../mundo.ts';
import { motivos, type Solicitacao } from '../compras.ts';
import { formaTroca } from '../formas-compra.ts';

/**
 * Looked up once when the module loads, as the folder is the same for each product.
 */
const pasta = localizacaoArquivos.find(({ model }) => model === 'Produto')?.localizacao ?? '';

export const trocas: Parte = {
  interruptores: { solicitacao_recusada: false },
  ws(ws, mundo) {
    ws.get('/loja/compras/detalhe-troca-devolucao/:filial/:compra', (request) => {
      // `produtos` is taken out of the purchase so that the answer has only the formatted list.
      const { produtos, ...compra } = mundo.compras.compra(request);
      // Each row repeats some fields of the product at the top and holds the full record under
      // `produto`. A `quantidade_unidade_diferente` of 0 or a missing one becomes 1.
      const produtos_formatados = produtos.map((produto) => ({
        id: produto.id,
        produto_id: produto.produto_id,
        quantidade: produto.quantidade,
        preco_venda: produto.preco_venda,
        produto: {
          ...produto,
          // This answer contains full picture URLs, while the products' own records contain only file names.
          imagem: produto.imagem && `${pasta}/${produto.imagem}`,
          quantidade_unidade_diferente: produto.quantidade_unidade_diferente || 1,
        },
      }));
      return { success: true, pedido: { ...compra, produtos_formatados } };
    });
    ws.post<{ Body: Solicitacao }>('/loja/compras/add/:filial/:centro', { schema: { body: formaTroca } }, (request) => {
      const clienteId = clienteLogado(request);
      // This refusal is a normal answer with `error: true`, not a thrown `Recusa`, and nothing is
      // requested.
      if (mundo.interruptores['solicitacao_recusada'] === true)
        return { error: true, message: 'O prazo para esta solicitação terminou.' };
      return {
        success: true,
        message: 'Solicitação enviada!',
        pedido: mundo.compras.solicitar(clienteId, request.body),
      };
    });
    ws.get<{ Params: { tipo: string } }>('/loja/compra-reposicao-motivos/index/:tipo', ({ params: { tipo } }) => {
      // The check also narrows `tipo` to the two keys that `motivos` is read with below.
      if (tipo !== 'T' && tipo !== 'D') throw new Recusa(404, 'O tipo é "T" ou "D".');
      return { success: true, compraReposicaoMotivos: motivos[tipo] };
    });
  },
};
