import type { Filtro } from '@app/core/models/filtro';
import type { Produto } from '@app/core/models/produto';
import { inteiro, texto } from '../http/formas.ts';
import { campanhas, departamentos } from './dados.ts';
import { slug } from './produtos.ts';

export interface Consulta {
  page?: number;
  orderby?: string;
  departamento?: string;
  secoes?: string;
  marca?: string;
  tag?: string;
  tipo?: string;
}

/** Schema for the query of a listing: page, order, and for each filter the checked options, separated by commas. */
export const consulta = {
  type: 'object',
  additionalProperties: false,
  properties: {
    page: { ...inteiro, minimum: 1 },
    orderby: {
      type: 'string',
      pattern: '^(produto\\.(preco|quantidade_vendida|descricao)|oferta\\.preco_oferta):(asc|desc)$',
    },
    departamento: texto,
    secoes: texto,
    marca: texto,
    tag: texto,
    tipo: texto,
  },
};

export const marcas = [
  'Serra Verde',
  'Dona Lúcia',
  'Campo Largo',
  'Bom Prato',
  'Pomar',
  'Vale do Sol',
  'Fruta Boa',
  'Sítio Novo',
  'Silva & Filhos',
  'A+B',
  'Mel, Canela',
  '100% #1 = Bom',
];

const POR_PAGINA = 20;

export const paginar = <Item>(itens: Item[], page = 1, porPagina = POR_PAGINA) => ({
  data: itens.slice((page - 1) * porPagina, page * porPagina),
  paginator: {
    page,
    total_pages: Math.max(1, Math.ceil(itens.length / porPagina)),
    items_per_page: porPagina,
    total_items: itens.length,
  },
});

const departamentoDe = (produto: Produto) =>
  departamentos.find(({ secoes }) => secoes.some(({ id }) => id === produto.classificacao_mercadologica_id));

/** The links of the product's department and section. The filter `secoes` accepts both. */
const linksDe = (produto: Produto): string[] => {
  const departamento = departamentoDe(produto);
  const secao = departamento?.secoes.find(({ id }) => id === produto.classificacao_mercadologica_id);
  const link = `/${slug(departamento?.descricao ?? '')}`;
  return [link, `${link}/${secao?.slug}`];
};

/**
 * Returns true if the checked options, separated by commas, include this value or "0" for all. Looks for the whole value
 * instead of splitting the text: the value may contain a comma, too, and the decoded query no longer tells them apart.
 */
const passa = (escolha: string | undefined, valor: string | undefined) =>
  !escolha || ['0', valor].some((opcao) => `,${escolha},`.includes(`,${opcao},`));

const filtrar = (produtos: Produto[], { departamento, secoes, marca, tag, tipo }: Consulta): Produto[] =>
  produtos.filter(
    (produto) =>
      passa(departamento, String(departamentoDe(produto)?.id)) &&
      (!secoes || linksDe(produto).includes(secoes)) &&
      passa(
        marca,
        marcas.find((nome) => produto.descricao.includes(nome)),
      ) &&
      passa(tag, produto.oferta?.tag) &&
      passa(tipo, String(produto.oferta?.tipo_oferta_id)),
  );

/**
 * The numeric fields that `orderby` can name, each with a function that returns the field's value for a product. If
 * `orderby` names any other field, the products are sorted by name.
 */
const ORDENS: Record<string, (produto: Produto) => number> = {
  'produto.preco': ({ oferta, preco }) => oferta?.menor_preco ?? preco,
  'oferta.preco_oferta': ({ oferta, preco }) => oferta?.preco_oferta ?? preco,
  'produto.quantidade_vendida': ({ quantidade_vendida }) => quantidade_vendida,
};

const ordenar = (produtos: Produto[], orderby?: string): Produto[] => {
  const [campo = '', sentido = 'asc'] = orderby?.split(':') ?? [];
  const sinal = sentido === 'asc' ? 1 : -1;
  const valor = ORDENS[campo];
  return [...produtos].sort(
    (um, outro) => sinal * (valor ? valor(um) - valor(outro) : um.descricao.localeCompare(outro.descricao, 'pt-BR')),
  );
};

export const listar = (produtos: Produto[], query: Consulta) =>
  paginar(ordenar(filtrar(produtos, query), query.orderby), query.page);

const contar = (produtos: Produto[], quem: (produto: Produto) => string | undefined) => {
  const contagem = new Map<string, number>();
  for (const valor of produtos.map(quem)) if (valor) contagem.set(valor, (contagem.get(valor) ?? 0) + 1);
  return contagem;
};

/** Returns the filters `nomes` for a listing of these products. Leaves out filters without options. */
export const filtrosDe = (produtos: Produto[], nomes: ('departamento' | 'marca' | 'tag' | 'tipo')[]): Filtro[] => {
  const grupos: Record<(typeof nomes)[number], () => Filtro> = {
    departamento: () => {
      const quantos = contar(produtos, (produto) => String(departamentoDe(produto)?.id));
      const opcoes = departamentos.filter(({ id }) => quantos.has(String(id)));
      return {
        label: 'Departamentos',
        name: 'departamento',
        type: 'INTERNAL',
        multiple: false,
        options: [
          { label: 'Todos', value: '0', isDefault: true },
          ...opcoes.map(({ id, descricao }) => ({
            label: descricao,
            value: String(id),
            count: quantos.get(String(id)) ?? 0,
          })),
        ],
      };
    },
    marca: () => {
      const quantos = contar(produtos, (produto) => marcas.find((nome) => produto.descricao.includes(nome)));
      return {
        label: 'Marcas',
        name: 'marca',
        type: 'INTERNAL',
        multiple: true,
        options: [...quantos].map(([nome, count]) => ({ label: nome, value: nome, count })),
      };
    },
    tag: () => {
      const quantos = contar(produtos, (produto) => produto.oferta?.tag);
      return {
        label: 'Ofertas',
        name: 'tag',
        type: 'INTERNAL',
        multiple: true,
        options: campanhas
          .filter(({ tag }) => quantos.has(tag))
          .map(({ nome, tag }, n) => ({
            label: nome,
            value: tag,
            count: quantos.get(tag) ?? 0,
            ...(n % 2 === 0 && { tipo: 'Em destaque' }),
          })),
      };
    },
    tipo: () => ({
      label: 'Tipo de oferta',
      name: 'tipo',
      type: 'EXTERNAL',
      multiple: false,
      options: [
        { label: 'Todos', value: '0', isDefault: true },
        { label: 'Com desconto', value: '1' },
        { label: 'Leve e pague', value: '5' },
        { label: 'Atacarejo', value: '7' },
      ],
    }),
  };
  return nomes.map((nome) => grupos[nome]()).filter(({ options }) => options.length > 0);
};

/** Returns the departments for the buttons above a listing. */
export const pilulasDe = (produtos: Produto[]): Filtro[] =>
  filtrosDe(produtos, ['departamento']).map((grupo) => ({
    ...grupo,
    type: 'EXTERNAL',
    options: grupo.options.map((opcao) => ({ ...opcao, checked: opcao.value === '0' })),
  }));
