/** The customer has asked before to be told about this CEP. That is shown on its own screen, not as an error. */
export const isJaCadastrada = (recusa: string | null | undefined): boolean =>
  recusa?.includes('Solicitação já cadastrada para este CEP.') ?? false;
