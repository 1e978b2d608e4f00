/*
 * Serves the routes that create, list, cancel and reopen purchases, and those for the service fee
 * and the return periods. The purchases live in `mundo.compras`. Handlers for a single purchase
 * pass the whole request to `mundo.compras.compra`, which finds it. The values in `interruptores`
 * decide what the fee and period routes answer.
 */
import type { FastifyRequest } from 'fastify';
import { clienteLogado } from '../../http/cabecalhos.ts';
import { CENTRO, FILIAL, LOJA } from '../../http/enderecos.ts';
import { inteiro, numero, ouNulo, registro, texto } from '../../http/formas.ts';
import { Recusa } from '../../http/recusa.ts';
import { centroDe, type Parte } from '../../mundo.ts';
import type { Criacao } from '../compras.ts';

export const compras: Parte = {
  interruptores: {
    taxa_servico: { valor_taxa: 2.5, mensagem: 'Cobre a separação e a embalagem dos produtos.' },
    prazos_iguais: false,
  },
  api(api, mundo) {
    // `carrinho_id` is the only field here that can't be null.
    const criacao = registro({
      carrinho_id: inteiro,
      data_entrega: ouNulo(texto),
      data_original_entrega: ouNulo(texto),
      endereco_id: ouNulo(inteiro),
      tipo_entrega_id: ouNulo(inteiro),
      taxa_de_servico: ouNulo(numero),
    });
    api.post<{ Body: Criacao }>(`${CENTRO}/compras/add`, { schema: { body: criacao } }, (request) => {
      const clienteId = clienteLogado(request);
      // `clienteId` comes after the spread, so the id of the logged-in customer replaces the one
      // in `dono`.
      return { data: mundo.compras.criar({ ...request.dono, clienteId }, centroDe(request), request.body) };
    });
    // JSON leaves out undefined, so null keeps the `data` key in the answer when no purchase is
    // open.
    api.get(`${FILIAL}/compra-em-processo`, (request) => ({
      data: mundo.compras.aberta(clienteLogado(request)) ?? null,
    }));
    api.get(`${FILIAL}/compra/:compra`, (request) => ({ data: mundo.compras.compra(request) }));

    // Serves both list routes below. `tipos` and `fora` are lists separated by commas: a purchase
    // must have one of the types and none of the status ids in `fora`. With `fora` as "17",
    // cancelled purchases are left out; without it, no status is excluded. The ids are compared as
    // text, because they come from the path.
    const daCliente = (request: FastifyRequest) => {
      const { tipos, fora = '' } = request.params as { tipos: string; fora?: string };
      const clienteId = clienteLogado(request);
      return {
        data: mundo.compras.todas.filter(
          ({ dono, tipo_compra, compra_status_id }) =>
            dono === clienteId &&
            tipos.split(',').includes(tipo_compra) &&
            !fora.split(',').includes(String(compra_status_id)),
        ),
      };
    };
    api.get(`${FILIAL}/compras/:tipos`, daCliente);
    api.get(`${FILIAL}/compras/:tipos/:fora`, daCliente);
    // The return period is 30 days, or 7 like the exchange period if the switch is exactly `true`.
    api.get(`${LOJA}/compras/prazo-troca-devolucao`, () => ({
      data: { troca: 7, devolucao: mundo.interruptores['prazos_iguais'] === true ? 7 : 30 },
    }));
    api.post(`${FILIAL}/compras/delete/:compra`, { schema: { body: registro({ observacao: texto }) } }, (request) => {
      const dela = mundo.compras.compra(request);
      // The purchase itself says whether it can be cancelled. The change below sets this flag to
      // false, so a second attempt ends here with a 422.
      if (!dela.efetuar_cancelamento) throw new Recusa(422, 'Esta compra não pode mais ser cancelada.');
      Object.assign(dela, {
        compra_status_id: 17,
        status_cliente: 'Cancelada',
        concluir_compra: false,
        efetuar_cancelamento: false,
      });
      return { data: 'Compra cancelada com sucesso!' };
    });
    api.post(`${FILIAL}/compras/continuar-comprando/:compra`, { schema: { body: registro({}) } }, (request) => {
      mundo.compras.devolver(mundo.compras.compra(request));
      return { success: true };
    });
    api.post<{ Body: { compra_id: number } }>(
      `${CENTRO}/carrinhos/incluir_compra_anterior`,
      { schema: { body: registro({ compra_id: inteiro }) } },
      (request) => {
        // This path has no `:compra`, and the lookup receives only the request. So the id from the
        // body is copied into the parameters first, and must be there before the next line runs.
        Object.assign(request.params as object, { compra: request.body.compra_id });
        const { linhas } = mundo.compras.compra(request);
        return { data: mundo.compras.incluir(request.dono, centroDe(request), linhas) };
      },
    );
    // `valorCompra` is accepted but doesn't affect the fee.
    api.get(`${CENTRO}/taxa_servico/`, { schema: { querystring: registro({}, { valorCompra: numero }) } }, () => ({
      data: mundo.interruptores['taxa_servico'],
    }));
  },
};
