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

/** What follows a press on "Realizar Pagamento": the purchase is made, or the customer has to do something first. */
export const proximoPasso = (situacao: SituacaoDoCheckout): ProximoPasso => {
  const { lojaAutonoma, enderecoEntrega, tipoEntrega, horario } = situacao;
  if (situacao.temCompraEmProcesso) return 'pagar';
  // Send the request even for an empty cart: another device may have made the purchase, and the answer shows it.
  if (situacao.semProdutos) return 'criar';
  if (situacao.abaixoDoMinimo) return 'comprar-mais';
  if (!enderecoEntrega) return 'escolher-endereco';
  // In an autonomous store the customer takes the products along: there is no delivery to choose.
  if (!lojaAutonoma && !(tipoEntrega && horario)) return 'escolher-entrega';

  // On a wide screen, ask the questions if none was answered yet. On a phone, where the summary has a link to them,
  // ask only if the answer to a required question is missing.
  const naoPerguntou = situacao.isDesktop && situacao.perguntas.length > 0 && !situacao.temRespostas;
  const faltamRespostas = !situacao.pulouPerguntas && (naoPerguntou || situacao.faltaRespostaObrigatoria);
  return faltamRespostas ? 'responder-perguntas' : 'criar';
};
