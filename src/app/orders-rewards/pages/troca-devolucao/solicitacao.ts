/*
 * Defines what the customer fills in over the steps, and turns it into the request for the server.
 * `montarSolicitacao` has no side effects: it joins the answers with the purchase and a collection
 * slot. A caller has to deal with an undefined result before it sends anything.
 */
import {
  type CompraTrocaDevolucao,
  type ProdutoTrocaDevolucao,
  type SolicitacaoTrocaDevolucao,
} from '@app/core/models/compra';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { type CompraTipo } from '@app/core/models/tabelas/compra-tipo';
import { TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';

export type TipoSolicitacao = typeof CompraTipo.TROCA | typeof CompraTipo.DEVOLUCAO;

export interface ItemTrocaDevolucao {
  produto: ProdutoTrocaDevolucao;
  /** The id of the reason for sending the product back. */
  motivo: string;
  /**
   * Above zero, because the sheet for the reason emits nothing otherwise.
   */
  quantidadeSelecionada: number;
}

/** The keys are the ids of the purchase's lines. */
export type ItensSelecionados = ReadonlyMap<number, ItemTrocaDevolucao>;

export interface SolicitacaoPreenchida {
  tipo_compra: TipoSolicitacao;
  tipo_reposicao: string;
  observacoes_do_cliente: string;
  itens: ItensSelecionados;
}

/** Returns the request for the server, or undefined if there is no slot for collecting the products. */
export const montarSolicitacao = (
  { tipo_compra, tipo_reposicao, observacoes_do_cliente, itens }: SolicitacaoPreenchida,
  compra: CompraTrocaDevolucao,
  tiposEntrega: readonly TipoEntrega[],
): SolicitacaoTrocaDevolucao | undefined => {
  // The first way of collecting and its first slot are used. If the first has no slots, the result
  // is undefined even when a second has some.
  const [tipoEntrega] = tiposEntrega;
  const horario = tipoEntrega?.horarios_formatados?.[0];
  if (!tipoEntrega || !horario) return undefined;
  // `parent_id` links the request to the original purchase. Each line is copied with its own
  // `quantidade`, and the selected amount goes beside it: sending back 2 of 5 keeps 5 and adds
  // `quantidade_informada` 2.
  return {
    tipo_compra,
    tipo_reposicao,
    observacoes_do_cliente,
    compra_status_id: CompraStatus.AGUARDANDO_ATENDIMENTO,
    frete: 0,
    tipo_fiscal: TipoFiscal.CUPOM_FISCAL,
    prevenda: false,
    endereco_id: compra.endereco.id ?? 0,
    parent_id: compra.id,
    tipo_entrega_id: tipoEntrega.id,
    data_entrega: horario.key,
    data_original_entrega: horario.key,
    intervalo: horario.intervalo,
    produtos_formatados: Array.from(itens.values(), ({ produto, motivo, quantidadeSelecionada }) => ({
      ...produto,
      quantidade_informada: quantidadeSelecionada,
      compra_reposicao_motivo_id: motivo,
    })),
  };
};
