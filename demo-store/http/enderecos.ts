/** How the store API's paths begin: for the organisation, for a supermarket, and for one of its stores (`cd`). */
export const LOJA = '/loja';
export const FILIAL = '/filial/:filial/loja';
export const CENTRO = '/filial/:filial/centro_distribuicao/:centro/loja';
