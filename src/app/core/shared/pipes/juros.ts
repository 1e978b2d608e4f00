interface FormaParcelada {
  /** How many installments may be chosen without interest. Undefined means any number, null means none. */
  parcelas_sem_juros?: number | null;
  /** The interest rate, in percent a month. */
  juros?: number | null;
}

export const isSemJuros = ({ juros, parcelas_sem_juros: livres }: FormaParcelada, parcelas: number): boolean =>
  !juros || livres === undefined || parcelas <= (livres ?? 0);

export const textoDosJuros = (forma: FormaParcelada, parcelas: number): string =>
  isSemJuros(forma, parcelas) ? 'sem juros' : `com juros de ${forma.juros}% a.m.`;
