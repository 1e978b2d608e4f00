/** What rounds to nothing has no minus. */
const reais = new Intl.NumberFormat('pt-BR', { style: 'currency', currency: 'BRL', signDisplay: 'negative' });
const decimais = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2 });

/** Money as the customer reads it: "R$", a no-break space, and exactly two decimals. */
export const dinheiro = (valor: number): string => reais.format(valor);

/** A total may hold tenths of a cent, which nobody can type or hand over. */
export const emCentavos = (valor: number): number => Math.round(100 * (valor + Number.EPSILON)) / 100;

/** At most two decimals, none without need. */
export const numero = (valor: number): string => decimais.format(valor);
