/** The store has this customer's wish to hear of this CEP already: no failure to them. */
export const isJaCadastrada = (recusa: string | null | undefined): boolean =>
  recusa?.includes('Solicitação já cadastrada para este CEP.') ?? false;
