/*
 * Serves the saved cards and finds the payment method that fits the first digits of a card. The
 * saved cards live in `mundo.compras.caixa`, so a deletion shows up in the next listing. The
 * methods come from the shared list `formas`.
 */
import { clienteLogado } from '../../http/cabecalhos.ts';
import { registro, textoPreenchido } from '../../http/formas.ts';
import { Recusa } from '../../http/recusa.ts';
import type { Parte } from '../../mundo.ts';
import { formas } from '../pagamentos.ts';

/**
 * Pairs of leading digits and the id of a method in `formas`. A number starting with "37" gives
 * 28, while one starting with "36" matches no entry.
 */
const BANDEIRAS: [comeco: string, formaId: number][] = [
  ['4', 21],
  ['5', 22],
  ['37', 28],
];

export const cartoes: Parte = {
  ws(ws, mundo) {
    // Only customer 1001 has saved cards. Others get an empty list, not an error.
    ws.get('/loja/clientes/cartoes/filial/:filial/centro_distribuicao/:centro/tipo_entrega/:tipo', (request) => ({
      success: true,
      cartoes: clienteLogado(request) === 1001 ? mundo.compras.caixa.cartoes : [],
    }));
    ws.delete<{ Params: { cartao: string } }>('/loja/clientes/cartoes/:cartao', (request) => {
      clienteLogado(request);
      mundo.compras.caixa.cartoes = mundo.compras.caixa.cartoes.filter(
        ({ id }) => id !== Number(request.params.cartao),
      );
      return { success: true };
    });
    ws.post<{ Body: { bin: string }; Params: { tipo: string } }>(
      '/loja/forma_pagamentos/cd/:centro/tipo_pagamento/:tipo',
      { schema: { body: registro({ bin: textoPreenchido }) } },
      ({ body: { bin }, params }) => {
        // The first digit can force an outcome: "0" a failed lookup with status 500, "9" a refusal
        // in a normal response with `success: false`.
        const [inicio] = bin;
        if (inicio === '0') throw new Recusa(500, 'Falha na consulta da bandeira.');
        if (inicio === '9') {
          return { success: false, message: 'Bandeira não aceita para esta loja. Favor informar outro cartão!' };
        }
        const [, id] = BANDEIRAS.find(([comeco]) => bin.startsWith(comeco)) ?? [];
        const bandeira = formas.find((uma) => uma.id === id) ?? null;
        // Only "credito" depends on the digits. Other types take the first method of that type. If
        // nothing is found, `permite_selecao_manual` becomes true.
        const formaPagamento =
          params.tipo === 'credito' ? bandeira : formas.find(({ tipo_pagamento }) => tipo_pagamento === params.tipo);
        return { success: true, message: '', data: { formaPagamento, permite_selecao_manual: !formaPagamento } };
      },
    );
  },
};
