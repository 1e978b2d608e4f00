import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';

/**
 * The id of the store that sells: an open purchase's store, or else the selected one. After a reload an open purchase
 * is known before its store is selected again.
 */
export const centroDaCompra = (
  compra: Pick<CompraEmProcesso, 'centro_distribuicao_id'> | null | undefined,
  cd: Pick<CentroDistribuicao, 'id'> | undefined,
): number => compra?.centro_distribuicao_id ?? cd?.id ?? 0;
