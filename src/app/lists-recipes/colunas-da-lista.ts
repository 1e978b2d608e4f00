import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { itens } from '@app/core/shared/unidades';

type Numero = number | null | undefined;

/**
 * Returns the icons and texts for a list's number of people, number of items, and price. The text of an unknown number
 * is empty. `singular` and `plural` are words for the people, such as "pessoa" and "pessoas".
 */
export const colunasDaLista = (
  participantes: Numero,
  quantidade: Numero,
  preco: Numero,
  singular: string,
  plural: string,
) => [
  { icone: 'icon-share', texto: textoDe(participantes, (n) => `${n} ${n === 1 ? singular : plural}`) },
  { icone: 'icon-shopping_basket', texto: textoDe(quantidade, (n) => (n ? itens(n) : 'Sem itens')) },
  { icone: 'icon-monetization_on', texto: textoDe(preco, dinheiro) },
];

const textoDe = (valor: Numero, formato: (valor: number) => string): string =>
  typeof valor === 'number' ? formato(valor) : '';
