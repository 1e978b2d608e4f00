import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';

/**
 * Which store a purchase comes from: one in process has its own, else it is the selected one. At a start the purchase is
 * known before its centre is selected again.
 */
export const centroDaCompra = (
  compra: Pick<CompraEmProcesso, 'centro_distribuicao_id'> | null | undefined,
  cd: Pick<CentroDistribuicao, 'id'> | undefined,
): number => compra?.centro_distribuicao_id ?? cd?.id ?? 0;
