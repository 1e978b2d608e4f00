import { clienteLogado } from '../../http/cabecalhos.ts';
import { Recusa } from '../../http/recusa.ts';
import type { Parte } from '../../mundo.ts';
import { formaTroca } from '../formas-compra.ts';

/** Exchanges and returns. */
export const trocas: Parte = {
  ws(ws, mundo) {
    ws.get('/loja/compras/detalhe-troca-devolucao/:filial/:compra', (request) => {
      const compra = mundo.compras.compra(request);
      return {
        success: true,
        pedido: { ...compra, produtos_formatados: compra.produtos.map((produto) => ({ ...produto, produto })) },
      };
    });
    ws.post('/loja/compras/add/:filial/:centro', { schema: { body: formaTroca } }, (request) => {
      clienteLogado(request);
      return { success: true, message: 'Solicitação enviada!' };
    });
    ws.get<{ Params: { tipo: string } }>('/loja/compra-reposicao-motivos/index/:tipo', ({ params: { tipo } }) => {
      if (tipo !== 'T' && tipo !== 'D') throw new Recusa(404, 'O tipo é "T" ou "D".');
      const motivos =
        tipo === 'T' ? ['Produto errado', 'Produto vencido'] : ['Desisti da compra', 'Produto com defeito'];
      return { success: true, compraReposicaoMotivos: motivos.map((descricao, n) => ({ id: n + 1, descricao })) };
    });
  },
};
