/*
 * Tells the app which stores exist, which of them deliver to a CEP and what is known about that
 * CEP. The lists come from the fixed data in `locais.ts`; only the open purchase and the notices
 * about unserved CEPs come from the state in `mundo.compras`.
 */
import { CENTRO, FILIAL, LOJA } from '../../http/enderecos.ts';
import { inteiro, registro, texto, textoPreenchido } from '../../http/formas.ts';
import { Recusa } from '../../http/recusa.ts';
import { centroDe, type Parte } from '../../mundo.ts';
import { centros, ceps, consultar } from '../locais.ts';

export const lugares: Parte = {
  api(api, mundo) {
    // Includes the store that sells only by telephone: the app has to hide it.
    const naoAutonomos = centros.filter(({ loja_autonoma }) => !loja_autonoma);
    api.get(
      `${FILIAL}/centros_distribuicoes/retiradas`,
      { schema: { querystring: registro({}, { cep: texto }) } },
      () => ({
        data: naoAutonomos,
      }),
    );
    interface Cep {
      Params: { cep: string };
    }
    // An unknown CEP has no entry in `ceps`, so the filter keeps nothing and the answer is an
    // empty list.
    api.get<Cep>(`${FILIAL}/centros_distribuicoes/cep/:cep/entrega`, ({ params }) => ({
      data: naoAutonomos.filter(({ id }) => ceps[params.cep]?.centros.includes(id)),
    }));
    // Searches all centres, so a `loja_autonoma` can be found here although the two lists above
    // leave it out.
    api.get<{ Params: { id: string } }>(`${LOJA}/centros_distribuicoes/:id`, ({ params }) => {
      const centro = centros.find(({ id }) => id === Number(params.id));
      if (!centro) throw new Recusa(404, 'Loja não encontrada.');
      return { data: centro };
    });
    api.get(`${CENTRO}/validar_loja_autonoma`, (request) => {
      const cd = centros.find(({ id, loja_autonoma }) => id === centroDe(request) && loja_autonoma);
      if (!cd) throw new Recusa(422, 'Este código não é de uma loja autônoma.');
      return { data: { compra_processo: Boolean(mundo.compras.aberta(request.dono.clienteId)), cd } };
    });
    api.get<Cep>(`${FILIAL}/consultar/cep/:cep`, ({ params }) => ({ data: consultar(params.cep) }));
    const aviso = registro({ cep: textoPreenchido, email: textoPreenchido, filial_id: inteiro });
    api.post<{ Body: { cep: string; email: string } }>(
      `${LOJA}/solicitacao_ceps`,
      { schema: { body: aviso } },
      ({ body }) => {
        // The key joins both values: the same e-mail address may ask for a second CEP, but not
        // twice for one.
        const chave = `${body.cep} ${body.email}`;
        if (mundo.compras.avisosDeCep.has(chave)) throw new Recusa(422, 'Solicitação já cadastrada para este CEP.');
        mundo.compras.avisosDeCep.add(chave);
        // The size after the insertion serves as the id: the first notice gets 1, the second 2.
        return { success: true, data: { id: mundo.compras.avisosDeCep.size } };
      },
    );
  },
};
