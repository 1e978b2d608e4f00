const reais = new Intl.NumberFormat('pt-BR', { style: 'currency', currency: 'BRL' });
const decimais = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2 });

/**
 * Rounds an amount to whole cents. Half a cent is rounded up, even where the computer stores slightly less, as for
 * 1.005.
 */
export const emCentavos = (valor: number): number => Math.round(Number((100 * valor).toFixed(6))) / 100;

/**
 * Writes an amount for the customer: "R$", a no-break space, and the number with two decimals. `+ 0` makes 0 of -0, which
 * would be written with a minus.
 */
export const dinheiro = (valor: number): string => reais.format(emCentavos(valor) + 0);

export const numero = (valor: number): string => decimais.format(valor);
