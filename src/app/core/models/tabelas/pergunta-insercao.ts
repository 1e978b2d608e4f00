/** When a question is asked: before the payment, or after it. */
export const PerguntaInsercao = {
  PAGAMENTO: 'pagamento',
  RESUMO: 'resumo',
} as const;
export type PerguntaInsercao = (typeof PerguntaInsercao)[keyof typeof PerguntaInsercao];
