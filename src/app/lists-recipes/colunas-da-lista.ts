import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { itens } from '@app/core/shared/unidades';

type Numero = number | null | undefined;

/** The counts of a list with their icons. Counts that aren't known yet are blank. */
export const colunasDaLista = (
  participantes: Numero,
  quantidade: Numero,
  preco: Numero,
  um: string,
  varios: string,
) => [
  { icone: 'icon-share', texto: textoDe(participantes, (n) => `${n} ${n === 1 ? um : varios}`) },
  { icone: 'icon-shopping_basket', texto: textoDe(quantidade, (n) => (n ? itens(n) : 'Sem itens')) },
  { icone: 'icon-monetization_on', texto: textoDe(preco, dinheiro) },
];

const textoDe = (valor: Numero, formato: (valor: number) => string): string =>
  typeof valor === 'number' ? formato(valor) : '';
