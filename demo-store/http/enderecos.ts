/** How the store API's addresses begin, below the organisation: for the whole store, a branch, or a centre of it. */
export const LOJA = '/loja';
export const FILIAL = '/filial/:filial/loja';
export const CENTRO = '/filial/:filial/centro_distribuicao/:centro/loja';
