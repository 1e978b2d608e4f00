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

type ProximoPasso =
  'criar' | 'pagar' | 'comprar-mais' | 'escolher-endereco' | 'escolher-entrega' | 'responder-perguntas';

/** What stands between the customer and a new purchase. */
export const proximoPasso = (situacao: SituacaoDoCheckout): ProximoPasso => {
  const { lojaAutonoma, enderecoEntrega, tipoEntrega, horario } = situacao;
  if (situacao.temCompraEmProcesso) return 'pagar';
  // There is nothing to choose for it. It may have become a purchase: the store says so.
  if (situacao.semProdutos) return 'criar';
  if (situacao.abaixoDoMinimo) return 'comprar-mais';
  if (!enderecoEntrega) return 'escolher-endereco';
  // What an autonomous store sells is taken along: there is nothing to schedule.
  if (!lojaAutonoma && !(tipoEntrega && horario)) return 'escolher-entrega';

  // A wide screen has no page of questions before: they are asked now.
  const naoPerguntou = situacao.isDesktop && situacao.perguntas.length > 0 && !situacao.temRespostas;
  const faltamRespostas = !situacao.pulouPerguntas && (naoPerguntou || situacao.faltaRespostaObrigatoria);
  return faltamRespostas ? 'responder-perguntas' : 'criar';
};
