/*
 * Lists the forms of payment of a centre and passes paying, checking and cancelling on to
 * `mundo.compras.caixa`. The `api` routes only read the centre's data and the switches, while the
 * `ws` routes first check the branch header and then look up the purchase. Whether a payment is
 * confirmed or cancelled is decided by the `caixa`; the routes turn its boolean into a message.
 */
import type { FastifyRequest } from 'fastify';
import { filialDoCabecalho } from '../../http/cabecalhos.ts';
import { CENTRO } from '../../http/enderecos.ts';
import { inteiro, registro } from '../../http/formas.ts';
import { Recusa } from '../../http/recusa.ts';
import { centroDe, type Parte } from '../../mundo.ts';
import type { Finalizacao } from '../caixa.ts';
import { formaFinalizacao } from '../formas-compra.ts';
import { formasDoCentro, grupo } from '../pagamentos.ts';

const LIMITE_DE_TENTATIVAS =
  'Por favor, utilize uma forma de pagamento na entrega ou entre em contato com o nosso atendimento.';

export const pagamentos: Parte = {
  interruptores: {
    faturamento: 'CF',
    remover_prepagos: false,
    tentativas_esgotadas: false,
    nunca_paga: false,
    pagamento_vencido: false,
    cancelamento_recusado: false,
  },
  api(api, mundo) {
    // The switch `remover_prepagos` is only reported to the app: both groups are looked up
    // whatever its value, and `:tipo` isn't read.
    api.get(`${CENTRO}/compras/checkout/forma_pagamentos/tipo_entrega/:tipo`, (request) => ({
      data: {
        formas_pagamento: formasDoCentro(centroDe(request)),
        remover_prepagos: mundo.interruptores['remover_prepagos'] === true,
        pagamentos_online: grupo(centroDe(request), 'Pre'),
        pagamentos_na_entrega: grupo(centroDe(request), 'Pos'),
      },
    }));
    api.get(`${CENTRO}/compras/checkout/forma_faturamento`, () => ({
      data: { valorFormaFaturamento: mundo.interruptores['faturamento'], valorFaturamentoPadrao: 'CF' },
    }));
  },
  ws(ws, mundo) {
    // The comma operator runs the header check first and drops its result, so a refusal there
    // comes before the purchase lookup.
    const comCompra = (request: FastifyRequest) => (filialDoCabecalho(request), mundo.compras.compra(request));

    ws.post<{ Body: Finalizacao }>(
      '/loja/compras/processo/:filial',
      { schema: { body: formaFinalizacao } },
      (request) => {
        filialDoCabecalho(request);
        if (mundo.interruptores['tentativas_esgotadas'] === true)
          throw new Recusa(401, { message: LIMITE_DE_TENTATIVAS });
        // This path has no `:compra`, unlike the two below. The id from the body is put into the
        // params because `compra(request)` gets nothing but the request, so this must come before
        // that call.
        Object.assign(request.params as object, { compra: request.body.id });
        return mundo.compras.caixa.pagar(mundo.compras.compra(request), request.body);
      },
    );
    const doPagamento = { schema: { body: registro({ compra_id: inteiro, id: inteiro }) } };
    interface DoPagamento {
      Body: { id: number };
    }
    ws.post<DoPagamento>('/loja/compras/verificar-pagamento/:filial/:compra', doPagamento, (request) => {
      // An unpaid purchase isn't an error: the answer is a normal one with `success: false`, so
      // that the app can ask again.
      const pago = mundo.compras.caixa.verificar(comCompra(request), request.body.id);
      return { success: pago, message: pago ? 'Pagamento confirmado!' : 'Aguardando o pagamento.' };
    });
    ws.post<DoPagamento>('/loja/compras/cancelar-pagamento/:filial/:compra', doPagamento, (request) => {
      const cancelado = mundo.compras.caixa.cancelar(comCompra(request), request.body.id);
      return { success: cancelado, message: cancelado ? 'Pagamento cancelado.' : 'O pagamento já foi feito.' };
    });
  },
};
