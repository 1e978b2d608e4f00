import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';

/**
 * What a delivery costs; undefined while that isn't known. An open purchase keeps its own freight, even if the price
 * of its type of delivery has changed since. If the customer chooses another type, the price of that type counts.
 */
export const taxaEntrega = (
  tipo: TipoEntrega | null | undefined,
  compra?: CompraEmProcesso | null,
): number | undefined => {
  if (compra && (!tipo || tipo.id === compra.tipo_entrega.id)) return compra.frete;
  return typeof tipo?.frete === 'number' ? Math.max(tipo.frete - (tipo.desconto ?? 0), 0) : undefined;
};
