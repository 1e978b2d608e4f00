/*
 * Serves the cart routes: reading a cart, changing its items, moving it to another centre, and
 * settling what happens to it at login. Handlers find the cart through a key made from
 * `request.dono`, which stands for a customer or a session, and keep the state in `mundo.compras`.
 * A move that drops items leaves a message there, which a later request collects. At login, one
 * route reports whether the session and the customer both have a filled cart, and two others keep
 * one or the other.
 */
import type { FastifyRequest } from 'fastify';
import { clienteLogado } from '../../http/cabecalhos.ts';
import { CENTRO, FILIAL, LOJA } from '../../http/enderecos.ts';
import { inteiro, lista, numero, ouNulo, registro, texto } from '../../http/formas.ts';
import { Recusa } from '../../http/recusa.ts';
import { centroDe, type Parte } from '../../mundo.ts';
import { type CarrinhoGuardado, chaveDoDono, type Mudanca } from '../carrinhos.ts';
import { centros, LOJA_AUTONOMA } from '../locais.ts';

export const carrinhos: Parte = {
  interruptores: { valor_minimo: 50 },
  api(api, mundo) {
    // Finds the requester's cart and checks it against the centre of the request before any
    // handler reads it. Returns undefined if there is no cart, which the two routes below turn
    // into null or an empty list.
    const meu = (request: FastifyRequest): CarrinhoGuardado | undefined => {
      const { clienteId, sessaoId } = request.dono;
      // Without a customer or a session there is no owner to make a key from.
      if (clienteId === null && !sessaoId) return undefined;
      const dele = mundo.compras.carrinhos.do(chaveDoDono(request.dono));
      if (dele) mundo.compras.carrinhos.conferirCentro(dele, centroDe(request));
      return dele;
    };

    api.get(`${CENTRO}/carrinhos`, (request) => {
      const dele = meu(request);
      return { data: dele ? mundo.compras.carrinhos.resumo(dele) : null };
    });
    api.get(`${CENTRO}/carrinhos/itens-completo`, (request) => {
      const dele = meu(request);
      return { data: dele ? mundo.compras.carrinhos.itens(dele) : [] };
    });
    api.delete<{ Params: { carrinho: string } }>(`${LOJA}/carrinhos/:carrinho`, (request) => {
      const dele = mundo.compras.carrinhos.porId(Number(request.params.carrinho));
      // `porId` searches by id alone, so the owner is compared here. For an unknown id the left
      // side is undefined, so it gets the same 404 as a cart of someone else.
      if (dele?.dono !== chaveDoDono(request.dono))
        throw new Recusa(404, { error: { message: 'Carrinho não encontrado.' } });
      mundo.compras.carrinhos.remover(dele);
      return { success: true };
    });

    // A quantity of 0 is valid, but a negative one is rejected.
    const mudanca = { mercadoria_id: inteiro, quantidade: { ...numero, minimum: 0 }, tipo: inteiro };
    const observacao = { anyOf: [ouNulo(texto), { type: 'object', additionalProperties: texto }] };
    // Only the route for a single item names `observacao` and `item_id`. The route for several
    // items uses `mudanca` alone.
    const umItem = registro(mudanca, { observacao, item_id: ouNulo(inteiro) });
    api.post<{ Body: Mudanca }>(
      `${CENTRO}/carrinhos/atualizar_item/omnichannel`,
      { schema: { body: umItem } },
      (request) => {
        const dele = mundo.compras.carrinhos.paraMudar(chaveDoDono(request.dono), centroDe(request));
        const linha = mundo.compras.carrinhos.mudar(dele, request.body);
        return { data: mundo.compras.carrinhos.itens(dele, linha) };
      },
    );
    api.post<{ Body: Mudanca[] }>(
      `${CENTRO}/carrinhos/atualizar_varios/omnichannel`,
      { schema: { body: lista(registro(mudanca)) } },
      (request) => {
        const dele = mundo.compras.carrinhos.paraMudar(chaveDoDono(request.dono), centroDe(request));
        // `mudar` may return no line. The empty list makes `flatMap` skip that entry, so `linhas`
        // holds only real lines.
        const linhas = request.body.flatMap((uma) => mundo.compras.carrinhos.mudar(dele, uma) ?? []);
        // Read after all changes are made, so that the answer shows the final state of each
        // changed item.
        const itens = mundo.compras.carrinhos.itens(dele);
        return {
          data: {
            carrinho: mundo.compras.carrinhos.resumo(dele),
            itemAtualizado: itens.filter(({ item_id }) => linhas.some((linha) => linha.item_id === item_id)),
          },
        };
      },
    );
    api.delete<{ Params: { item: string } }>(`${CENTRO}/carrinhos/remover_item/:item`, (request) => {
      const dele = mundo.compras.carrinhos.do(chaveDoDono(request.dono));
      // A parameter that is not a number becomes NaN, which equals no `item_id`, and so ends in
      // the 404 below.
      const linha = dele?.linhas.find(({ item_id }) => item_id === Number(request.params.item));
      if (!dele || !linha) throw new Recusa(404, { error: { message: 'Item não encontrado no carrinho.' } });
      dele.linhas = dele.linhas.filter((uma) => uma !== linha);
      return { data: { itens_atualizados: mundo.compras.carrinhos.itens(dele) } };
    });

    const novoCentro = registro({ novo_cd_id: inteiro });
    api.post<{ Body: { novo_cd_id: number } }>(
      `${CENTRO}/carrinhos/alterar_centro_distribuicao/omnichannel`,
      { schema: { body: novoCentro } },
      (request) => {
        const { clienteId, sessaoId } = request.dono;
        const dele = clienteId !== null || sessaoId ? mundo.compras.carrinhos.do(chaveDoDono(request.dono)) : undefined;
        // This check uses the centre of the request. Only afterwards does the cart move to
        // `novo_cd_id`.
        if (dele) mundo.compras.carrinhos.conferirCentro(dele, centroDe(request));
        // Deletes the cart, because an autonomous store accepts no products from another store.
        if (request.body.novo_cd_id === LOJA_AUTONOMA) mundo.compras.carrinhos.remover(dele);
        else if (dele) {
          // A line may refer to a product or to a combo, so both are looked up in the new centre.
          // The line stays if either is found.
          const ficam = dele.linhas.filter(({ mercadoria_id: id }) =>
            Boolean(
              mundo.catalogo.produto(id, request.body.novo_cd_id) ?? mundo.catalogo.combo(id, request.body.novo_cd_id),
            ),
          );
          // Set only if a line was dropped, for example when 2 of 3 lines remain.
          if (ficam.length < dele.linhas.length)
            mundo.compras.removidos = 'Alguns produtos não são vendidos na nova loja.';
          Object.assign(dele, { linhas: ficam, centro: request.body.novo_cd_id });
        }
        return { success: true };
      },
    );
    api.post(`${CENTRO}/carrinhos/verifica_itens_desativados`, { schema: { body: registro({}) } }, () => {
      // The message is handed out once: it is cleared on reading, so a second request gets null.
      const mensagem = mundo.compras.removidos;
      mundo.compras.removidos = null;
      return { data: { mensagem } };
    });

    /** Returns the cart that was filled before the login (`daSessao`), and the customer's own cart (`deles`). */
    const osDois = (request: FastifyRequest) => {
      // These two strings are owner keys, written out by hand because both owners are needed at
      // once. They must keep the form that `chaveDoDono` produces, or `do` won't find the carts.
      const cliente = `cliente ${clienteLogado(request)}`;
      const sessao = `sessao ${request.dono.sessaoId}`;
      const { carrinhos: todos } = mundo.compras;
      return { cliente, deles: todos.do(cliente), daSessao: request.dono.sessaoId ? todos.do(sessao) : undefined };
    };
    api.get(`${CENTRO}/carrinhos/situacao_carrinho_sessao_cliente`, (request) => {
      const { cliente, deles, daSessao } = osDois(request);
      // A conflict needs lines in both carts. An empty cart on either side leaves nothing to
      // choose.
      const conflito = Boolean(deles?.linhas.length && daSessao?.linhas.length);
      // Although this is a GET, it changes state. If only the session cart has lines, the customer
      // takes it over at once. The customer's old cart is removed first, so that no two carts have
      // the same owner.
      if (!conflito && daSessao?.linhas.length) {
        mundo.compras.carrinhos.remover(deles);
        daSessao.dono = cliente;
      }
      return {
        data: {
          possui_carrinho_cliente: conflito,
          pedido_em_processo: Boolean(mundo.compras.aberta(request.dono.clienteId)),
          bebida_alcoolica_menor_idade_removida: false,
          itensCarrinhoAntigo: conflito && deles ? mundo.compras.carrinhos.itens(deles) : [],
        },
      };
    });
    // Settles a conflict in favour of the customer's cart and drops the session's. The answer
    // names the centre of the remaining cart, or centre 1 if there is none.
    api.post(`${FILIAL}/carrinhos/mantem_apenas_carrinho_cliente_logado`, (request) => {
      const { deles, daSessao } = osDois(request);
      mundo.compras.carrinhos.remover(daSessao);
      return { data: { cd: centros.find(({ id }) => id === (deles?.centro ?? 1)) } };
    });
    api.post(`${CENTRO}/carrinhos/sincroniza_carrinho_sessao_cliente`, (request) => {
      const { cliente, deles, daSessao } = osDois(request);
      const aberta = mundo.compras.aberta(request.dono.clienteId);
      // Also happens when there is no session cart: an open purchase is cancelled in either case,
      // and its id is returned below.
      if (aberta) Object.assign(aberta, { compra_status_id: 17, status_cliente: 'Cancelada' });
      // Without a session cart, the customer's own cart must stay, so nothing is removed.
      if (daSessao) {
        mundo.compras.carrinhos.remover(deles);
        daSessao.dono = cliente;
      }
      return { data: { pedido_cancelado: aberta?.id ?? null } };
    });
  },
};
