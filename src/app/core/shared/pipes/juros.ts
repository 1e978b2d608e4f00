interface FormaParcelada {
  /** Up to this many installments are free of interest: all if undefined, none if null. */
  parcelas_sem_juros?: number | null;
  /** The interest, in percent a month. */
  juros?: number | null;
}

export const isSemJuros = ({ juros, parcelas_sem_juros: livres }: FormaParcelada, parcelas: number): boolean =>
  !juros || livres === undefined || parcelas <= (livres ?? 0);

export const textoDosJuros = (forma: FormaParcelada, parcelas: number): string =>
  isSemJuros(forma, parcelas) ? 'sem juros' : `com juros de ${forma.juros}% a.m.`;
