/** What rounds to nothing has no minus. */
const reais = new Intl.NumberFormat('pt-BR', { style: 'currency', currency: 'BRL', signDisplay: 'negative' });
const decimais = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2 });

/**
 * A total may hold tenths of a cent, which nobody can type or hand over. Half a cent counts as one, also where the number
 * in memory lies a hair below it.
 */
export const emCentavos = (valor: number): number => Math.round(Number((100 * valor).toFixed(6))) / 100;

/** Money as the customer reads it: "R$", a no-break space, and exactly two decimals. */
export const dinheiro = (valor: number): string => reais.format(emCentavos(valor));

/** At most two decimals, none without need. */
export const numero = (valor: number): string => decimais.format(valor);
