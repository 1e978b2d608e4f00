/**
 * True if the store has refused a request because the customer has already asked to be told when the supermarket
 * delivers to this CEP. The app then shows a screen of its own instead of an error message.
 */
export const isJaCadastrada = (recusa: string | null | undefined): boolean =>
  recusa?.includes('Solicitação já cadastrada para este CEP.') ?? false;
