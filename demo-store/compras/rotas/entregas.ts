/*
 * Answers the delivery questions of the checkout: which types serve an address or CEP, what they
 * cost and which time slots they have. Most checkout routes first build a `Trajeto` from the
 * request's centre, the CEP of one of the customer's addresses and the weight of their purchase or
 * cart, then hand it to `mundo.compras.entregas`. The CEP route needs no customer and assumes a
 * weight of 0. The agenda route skips prices and reads only the time slots.
 */
import type { FastifyRequest } from 'fastify';
import { clienteLogado } from '../../http/cabecalhos.ts';
import { CENTRO, FILIAL } from '../../http/enderecos.ts';
import { numero, registro, texto } from '../../http/formas.ts';
import { Recusa } from '../../http/recusa.ts';
import { centroDe, type Parte } from '../../mundo.ts';
import { pesoDe } from '../carrinhos.ts';
import type { Trajeto } from '../entregas.ts';
import { ceps, tiposEntrega } from '../locais.ts';

export const entregas: Parte = {
  interruptores: { horario_expirado: false },
  api(api, mundo) {
    const trajetoDe = (request: FastifyRequest): Trajeto => {
      const { endereco } = request.params as { endereco: string };
      const clienteId = clienteLogado(request);
      const { enderecos } = mundo.conta.cadastro(clienteId);
      // The search covers only this customer's own addresses, so the id of another customer's
      // address gives the same 404 as an unknown one.
      const dele = enderecos.find(({ id }) => id === Number(endereco));
      if (!dele) throw new Recusa(404, 'Endereço não encontrado.');
      const { compras } = mundo;
      // An open purchase takes precedence over the cart. With neither, `linhas` is empty and the
      // weight is that of an empty list.
      const { linhas = [] } = compras.aberta(clienteId) ?? compras.carrinhos.do(`cliente ${clienteId}`) ?? {};
      return { centro: centroDe(request), cep: dele.cep, peso: pesoDe(linhas) };
    };
    // Returns an empty array if the type isn't offered for this route; each caller decides whether
    // that is an error.
    const comHorarios = (request: FastifyRequest, id: number) =>
      mundo.compras.entregas
        .tipos(trajetoDe(request))
        .filter((um) => um.id === id)
        .map((tipo) => ({ ...tipo, horarios_formatados: mundo.compras.entregas.horarios(id) }));

    api.get(`${FILIAL}/tipo_entregas/realiza_entrega`, () => ({ data: true }));
    api.get<{ Params: { cep: string } }>(
      `${FILIAL}/tipo_entregas/calcular_frete_cep/cep/:cep`,
      ({ params: { cep } }) => ({
        data: ceps[cep]?.atendido
          ? mundo.compras.entregas
              .tipos({ centro: ceps[cep].centros[0] ?? 1, cep, peso: 0 })
              .filter(({ id }) => [11, 12, 14].includes(id))
              // Delivery to the store's own CEP is free.
              .map((tipo) => (cep === '01001000' ? { ...tipo, desconto: tipo.frete } : tipo))
          : [],
      }),
    );

    const frete = `${CENTRO}/compras/checkout/calcular_frete/endereco/:endereco/total_itens/:itens`;
    const consulta = registro({}, { peso_itens: numero, tipo_cliente: texto });
    api.get<{ Querystring: { peso_itens?: number } }>(frete, { schema: { querystring: consulta } }, (request) => {
      const trajeto = trajetoDe(request);
      // 0: the app doesn't know the weight. The store then lists prices that can be too low.
      const { peso_itens: peso = 0 } = request.query;
      // The weights are compared only if both are nonzero: with a cart of 3, a request for 3 or 0
      // passes, while 2 is refused.
      if (peso && trajeto.peso && peso !== trajeto.peso) {
        throw new Recusa(422, 'O peso não é o do carrinho nem o da compra em processo.');
      }
      // The weight from the request replaces the calculated one, so a missing weight gives the
      // prices for 0 even if the cart has products.
      return { data: mundo.compras.entregas.tipos({ ...trajeto, peso }) };
    });
    api.get<{ Params: { tipo: string } }>(`${frete}/tipo_entrega/:tipo`, (request) => {
      const data = comHorarios(request, Number(request.params.tipo));
      if (!data.length) throw new Recusa(404, 'Forma de entrega não encontrada.');
      return { data };
    });
    // Asks for type 11 whatever `:compra` says, and answers with an empty list instead of a 404 if
    // it isn't offered.
    api.get(`${frete}/compra/:compra/tipo_entrega_padrao`, (request) => ({
      data: comHorarios(request, 11),
    }));
    api.get<{ Params: { tipo: string } }>(`${CENTRO}/tipo_entregas/:tipo/agenda`, ({ params }) => {
      // Only this request names the type by its `tipo_entrega_id`; all others send its `id`.
      const tipo = tiposEntrega().find(({ tipo_entrega_id }) => tipo_entrega_id === Number(params.tipo));
      if (!tipo) throw new Recusa(404, 'Forma de entrega não encontrada.');
      // The time slots are stored by `id`, so the type found by its other number has to be
      // translated first.
      const horarios_formatados = mundo.compras.entregas.horarios(tipo.id);
      return { data: { horarios_formatados, horarios_formatados_calendario: horarios_formatados } };
    });
  },
};
