/*
 * Builds complete product and offer records for tests. The caller's changes are spread last, so
 * they win over the defaults; a nested object is replaced whole, not merged.
 */
import { type Oferta, type Produto } from '@app/core/models/produto';

/**
 * `em_oferta` follows from whether an offer is passed, unless the changes set it themselves.
 */
export const umProduto = (changes: Partial<Produto> = {}): Produto => ({
  id: 71,
  produto_id: 7,
  descricao: 'Açúcar Refinado 1 kg!',
  link: 'acucar',
  imagem: 'https://fotos.example/7.png',
  disponivel: true,
  em_oferta: Boolean(changes.oferta),
  preco: 9.99,
  preco_original: 9.99,
  exibe_preco_original: false,
  unidade_sigla: 'UN',
  possui_unidade_diferente: false,
  quantidade_unidade_diferente: 0,
  quantidade_minima: 1,
  quantidade_maxima: 20,
  quantidade_vendida: 0,
  classificacao_mercadologica_id: 1,
  permitir_observacao_na_compra: false,
  tipo: 1,
  ...changes,
});

/**
 * The defaults form a simple discount: 100 of 999 cents, shown as "10% OFF".
 */
export const umaOferta = (changes: Partial<Oferta> = {}): Oferta => ({
  oferta_id: 5,
  tipo_oferta_id: 1,
  nome: 'Preço Baixo',
  tag: 'preco-baixo',
  classe_oferta: 'preco-qor',
  preco_antigo: 9.99,
  preco_oferta: 8.99,
  menor_preco: 8.99,
  quantidade_minima: 1,
  ...changes,
});
