/*
 * Serves the credit coupons of a customer and the discounts for a purchase. The discount route
 * combines two sources: those that `caixa` returns for the purchase and payment method, and those
 * that a promotion code gives. Freight discounts are answered separately from the others.
 */
import { addDays, isPast } from 'date-fns';
import type { FastifyRequest } from 'fastify';
import { clienteLogado } from '../../http/cabecalhos.ts';
import { LOJA } from '../../http/enderecos.ts';
import { Recusa } from '../../http/recusa.ts';
import type { Parte } from '../../mundo.ts';
import { codigo } from '../pagamentos.ts';

export const descontos: Parte = {
  interruptores: { desconto_da_filial: false },
  api(api, mundo) {
    // Only customer 1001 has coupons; others get an empty list.
    const meus = (request: FastifyRequest) => (clienteLogado(request) === 1001 ? mundo.compras.caixa.cupons : []);
    api.get(`${LOJA}/clientes/cupom_credito`, (request) => ({ data: meus(request) }));
    // Leaves out used and expired coupons. One without an expiry date is tested with tomorrow's
    // date, so it always counts as valid.
    api.get(`${LOJA}/clientes/cupom_credito/disponiveis`, (request) => ({
      data: meus(request).filter(
        ({ utilizado, validade }) => !utilizado && !isPast(validade ?? addDays(new Date(), 1)),
      ),
    }));
  },
  ws(ws, mundo) {
    interface Busca {
      Querystring: Record<string, string>;
    }
    ws.get<Busca>('/loja/descontos/index', ({ query, dono }) => {
      const conhecidos = ['/', 'compra_id', 'forma_pagamento_ids[]', 'codigo', 'filial_id'];
      // An unexpected filter fails with a 400 that names it, rather than being ignored.
      const estranho = Object.keys(query).find((nome) => !conhecidos.includes(nome));
      if (estranho) throw new Recusa(400, `"${estranho}" não é um filtro de descontos`);
      // Without a `compra_id`, `Number` gives NaN, which matches no purchase.
      const daConsulta = mundo.compras.todas.find(({ id }) => id === Number(query['compra_id']));
      // The app sends no `compra_id` when it only checks a promotion code: take the customer's open purchase.
      const compra = daConsulta ?? mundo.compras.aberta(dono.clienteId);
      // `codigo` returns at most one of the two keys, so both need defaults. Without a purchase,
      // the amounts are 0.
      const { descontos = [], frete = { descontos: [], total: 0 } } = codigo(
        query['codigo'] ?? '',
        compra?.valor_inicial ?? 0,
        compra?.frete ?? 0,
      );
      // Receives `daConsulta`, not `compra`: the fallback to the open purchase applies only to the
      // promotion code.
      const semCodigo = mundo.compras.caixa.descontos(daConsulta, Number(query['forma_pagamento_ids[]'] ?? 0));
      return { success: true, descontos: { descontos: [...semCodigo, ...descontos] }, frete_descontos: frete };
    });
    ws.get('/loja/compras/verificarOfertas/:filial/:compra', (request) => {
      const compra = mundo.compras.compra(request);
      return { success: true, desconto: mundo.compras.caixa.respostaFidelidade(compra) };
    });
  },
};
