/**
 * True if the store refuses because the customer has already asked to be told about this CEP. For this refusal the app
 * has a screen of its own instead of an error message.
 */
export const isJaCadastrada = (recusa: string | null | undefined): boolean =>
  recusa?.includes('Solicitação já cadastrada para este CEP.') ?? false;
