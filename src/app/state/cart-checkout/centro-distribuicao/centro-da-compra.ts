import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';

/**
 * Returns the id of the store where the customer buys: the store of the open purchase, or else the selected store.
 * After a reload the open purchase may be known before its store is selected again.
 */
export const centroDaCompra = (
  compra: Pick<CompraEmProcesso, 'centro_distribuicao_id'> | null | undefined,
  cd: Pick<CentroDistribuicao, 'id'> | undefined,
): number => compra?.centro_distribuicao_id ?? cd?.id ?? 0;
