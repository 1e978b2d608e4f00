/**
 * Words a count, with the singular for exactly 1. For 0, `unidades` gives an empty text, but
 * `itens` gives "0 itens".
 */
export const unidades = (quantidade: number): string => {
  if (quantidade === 0) return '';
  return quantidade === 1 ? '1 unidade' : `${quantidade} unidades`;
};

export const itens = (quantidade: number): string => (quantidade === 1 ? '1 item' : `${quantidade} itens`);

export const combos = (quantidade: number): string => (quantidade === 1 ? '1 combo' : `${quantidade} combos`);
