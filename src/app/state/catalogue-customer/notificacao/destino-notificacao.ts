/*
 * Turns the data of a notification into the page it should open. `getDestino` picks the route by
 * `model`; for products, collections and offers it first parses the JSON text in the matching
 * field. `disponivel` says whether the page can still be opened: the push service navigates if it
 * is true and shows the "expired" dialog if it is false. An `undefined` result makes that service
 * do nothing at all.
 */
import { parseISO } from 'date-fns';
import { type DadosNotificacao, type Notificacao } from '@app/core/models/notificacao';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';
import { produtoSlug } from '@app/core/shared/slugify-utils';

export interface DestinoNotificacao {
  rota: string;
  /** `id` and `slug` are the URL's segments after `rota`. Empty segments are left out. */
  id?: string | number | undefined;
  slug?: string | undefined;
  disponivel: boolean;
}

export const getDestino = (model: string, dados: DadosNotificacao): DestinoNotificacao | undefined => {
  switch (model) {
    case 'Produto': {
      const { id, link } = lerRegistro<Notificacao['produto']>(dados.produto);
      // Missing or broken JSON gives no `id`, so the result is an unavailable product and the
      // customer sees the dialog, not silence.
      return { rota: '/produto', id, slug: link, disponivel: Boolean(id) };
    }
    case 'Colecao': {
      const { id, slug, data_final } = lerRegistro<Notificacao['colecao']>(dados.colecao);
      return { rota: '/colecoes', id, slug, disponivel: Boolean(id) && isVigente(data_final) };
    }
    case 'Oferta': {
      const { oferta_id: id, tag, tipo_oferta_id, data_final } = lerRegistro<Notificacao['oferta']>(dados.oferta);
      const disponivel = isVigente(data_final);
      // `Number` lets a type id that arrives as text match the numeric enum. A combo opens as a
      // product page with `tag` as its slug.
      return Number(tipo_oferta_id) === TipoOferta.COMBO_DE_PRODUTOS
        ? { rota: '/produto', id, slug: tag, disponivel }
        : { rota: '/ofertas-detalhes', id, disponivel };
    }
    case 'DetalheDoPedido':
      return dados.compra ? { rota: '/minha-conta/detalhes-compra', id: dados.compra, disponivel: true } : undefined;
    case 'ProdutoDetalhe': {
      const { produto: id, produto_descricao } = dados;
      return id ? { rota: '/produto', id, slug: produtoSlug(id, produto_descricao), disponivel: true } : undefined;
    }
    case 'Carrinho':
      return { rota: dados.compra ? '/pagamento' : '/carrinho', disponivel: true };
    case 'Indicacoes':
    case 'IndicacoesDescontos':
      return { rota: '/convide-amigos', disponivel: true };
    case 'Receita':
      return dados.receita ? { rota: '/receita', id: dados.receita, disponivel: true } : undefined;
    default:
      return undefined;
  }
};

/** Returns an empty object if the text is missing or isn't valid JSON. */
const lerRegistro = <Registro>(json: string | undefined): Partial<NonNullable<Registro>> => {
  try {
    // The text `null` is valid JSON and parses to null, which the destructuring in `getDestino`
    // would throw on; the last `??` turns it into an empty object.
    return JSON.parse(json ?? '') ?? {};
  } catch {
    return {};
  }
};

/** Returns false if the date has passed, is missing or is invalid. */
const isVigente = (dataFinal: string | null | undefined): boolean => parseISO(dataFinal ?? '').getTime() >= Date.now();
