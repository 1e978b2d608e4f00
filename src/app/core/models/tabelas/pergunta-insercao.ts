/** Where a question is asked. */
export const PerguntaInsercao = {
  PAGAMENTO: 'pagamento',
  RESUMO: 'resumo',
} as const;
export type PerguntaInsercao = (typeof PerguntaInsercao)[keyof typeof PerguntaInsercao];
