/** What rounds to nothing has no minus. */
const reais = new Intl.NumberFormat('pt-BR', { style: 'currency', currency: 'BRL', signDisplay: 'negative' });
const decimais = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2 });

/** Money as the customer reads it: "R$", a no-break space, and exactly two decimals. */
export const dinheiro = (valor: number): string => reais.format(valor);

/** At most two decimals, none without need. */
export const numero = (valor: number): string => decimais.format(valor);
