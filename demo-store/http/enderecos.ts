/** Beginnings of the store API's addresses: for the whole store, for a branch, and for a centre of a branch. */
export const LOJA = '/loja';
export const FILIAL = '/filial/:filial/loja';
export const CENTRO = '/filial/:filial/centro_distribuicao/:centro/loja';
