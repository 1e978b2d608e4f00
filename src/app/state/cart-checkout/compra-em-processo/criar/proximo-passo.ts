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

/** What stands between the customer and a new purchase. */
export const proximoPasso = (situacao: SituacaoDoCheckout): ProximoPasso => {
  const { lojaAutonoma, enderecoEntrega, tipoEntrega, horario } = situacao;
  if (situacao.temCompraEmProcesso) return 'pagar';
  // The cart may have become a purchase on another device: the store's answer shows that.
  if (situacao.semProdutos) return 'criar';
  if (situacao.abaixoDoMinimo) return 'comprar-mais';
  if (!enderecoEntrega) return 'escolher-endereco';
  // In an autonomous store the customer takes the products along: there is no delivery to choose.
  if (!lojaAutonoma && !(tipoEntrega && horario)) return 'escolher-entrega';

  // On a phone the questions have a page of their own before this.
  const naoPerguntou = situacao.isDesktop && situacao.perguntas.length > 0 && !situacao.temRespostas;
  const faltamRespostas = !situacao.pulouPerguntas && (naoPerguntou || situacao.faltaRespostaObrigatoria);
  return faltamRespostas ? 'responder-perguntas' : 'criar';
};
