/** `signDisplay: 'negative'` writes no minus before an amount that rounds to zero. */
const reais = new Intl.NumberFormat('pt-BR', { style: 'currency', currency: 'BRL', signDisplay: 'negative' });
const decimais = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2 });

/** Rounds to whole cents. Half a cent rounds up, even if the binary number is slightly less than that. */
export const emCentavos = (valor: number): number => Math.round(Number((100 * valor).toFixed(6))) / 100;

/** An amount as the customer reads it: "R$", a no-break space, and two decimals. */
export const dinheiro = (valor: number): string => reais.format(emCentavos(valor));

/** Writes a number with two decimals at most, such as "3" or "2,5". */
export const numero = (valor: number): string => decimais.format(valor);
