/**
 * Product price sizes, with a type that accepts just these values.
 */
export const TamanhoProdutoPreco = { PEQUENO: 'pequeno', MEDIO: 'medio', GRANDE: 'grande' } as const;
export type TamanhoProdutoPreco = (typeof TamanhoProdutoPreco)[keyof typeof TamanhoProdutoPreco];
