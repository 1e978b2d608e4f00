/** `negative`: no minus before what rounds to zero. */
const reais = new Intl.NumberFormat('pt-BR', { style: 'currency', currency: 'BRL', signDisplay: 'negative' });
const decimais = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2 });

/** Rounds a total that has fractions of a cent. Half a cent rounds up, also where binary numbers hold slightly less. */
export const emCentavos = (valor: number): number => Math.round(Number((100 * valor).toFixed(6))) / 100;

/** Money as the customer reads it: "R$", a no-break space, and exactly two decimals. */
export const dinheiro = (valor: number): string => reais.format(emCentavos(valor));

/** With two decimals at most: "3", "2,5". */
export const numero = (valor: number): string => decimais.format(valor);
