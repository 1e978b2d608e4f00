import { type Endereco } from '@app/core/models/endereco';
import { type Pergunta } from '@app/core/models/pergunta';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';

export interface SituacaoDoCheckout {
  temCompraEmProcesso: boolean;
  semProdutos: boolean;
  abaixoDoMinimo: boolean;
  lojaAutonoma: boolean;
  enderecoEntrega: Endereco | null;
  tipoEntrega: TipoEntrega | null;
  horario: Horario | null;
  isDesktop: boolean;
  perguntas: Pergunta[];
  temRespostas: boolean;
  faltaRespostaObrigatoria: boolean;
  pulouPerguntas: boolean;
}

export type ProximoPasso =
  'criar' | 'pagar' | 'comprar-mais' | 'escolher-endereco' | 'escolher-entrega' | 'responder-perguntas';

/**
 * Returns what follows a press on "Realizar Pagamento". `criar`: the purchase is made. `pagar`: an open purchase has to
 * be paid first. All other steps: the customer still has to do something before the purchase can be made.
 */
export const proximoPasso = (situacao: SituacaoDoCheckout): ProximoPasso => {
  const { lojaAutonoma, enderecoEntrega, tipoEntrega, horario } = situacao;
  if (situacao.temCompraEmProcesso) return 'pagar';
  // Try to make a purchase even from an empty cart. The store refuses, and the app then looks for an open purchase:
  // another device may have made one.
  if (situacao.semProdutos) return 'criar';
  if (situacao.abaixoDoMinimo) return 'comprar-mais';
  if (!enderecoEntrega) return 'escolher-endereco';
  // In an autonomous store the customer takes the products along: there is no delivery to choose.
  if (!lojaAutonoma && !(tipoEntrega && horario)) return 'escolher-entrega';

  // Ask the store's questions if a required answer is missing. On a wide screen, also ask optional questions: the
  // customer can't open them in any other way.
  const naoPerguntou = situacao.isDesktop && situacao.perguntas.length > 0 && !situacao.temRespostas;
  const faltamRespostas = !situacao.pulouPerguntas && (naoPerguntou || situacao.faltaRespostaObrigatoria);
  return faltamRespostas ? 'responder-perguntas' : 'criar';
};
