/*
 * Decides whether a purchase can be tracked: it needs both a non-empty `track` and a status from
 * `A_CAMINHO`.
 */
import { type Compra } from '@app/core/models/compra';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';

const A_CAMINHO: readonly number[] = [CompraStatus.EM_ENTREGA, CompraStatus.AGUARDANDO_CHECK_OUT];

export const isRastreavel = (compra: Compra | null | undefined) =>
  Boolean(compra?.track) && A_CAMINHO.includes(compra?.compra_status_id ?? 0);
