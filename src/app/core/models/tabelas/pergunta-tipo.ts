/**
 * Whether a question takes free text or a choice from a list.
 */
export const PerguntaTipo = {
  TEXTO: 'texto',
  LISTA: 'lista',
} as const;
export type PerguntaTipo = (typeof PerguntaTipo)[keyof typeof PerguntaTipo];
