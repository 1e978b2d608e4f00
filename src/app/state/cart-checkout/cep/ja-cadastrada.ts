/**
 * True if the store's message says that the customer has already asked for news about deliveries to this CEP. The app
 * has a screen for this case, and shows no error message.
 */
export const isJaCadastrada = (recusa: string | null | undefined): boolean =>
  recusa?.includes('Solicitação já cadastrada para este CEP.') ?? false;
