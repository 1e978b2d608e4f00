import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';

/**
 * Returns the delivery fee, or undefined if the fee isn't known yet.
 *
 * An open purchase keeps its delivery fee, even if the store has changed the price since. If the customer then chooses
 * another type of delivery, the current price of that type is used.
 */
export const taxaEntrega = (
  tipo: TipoEntrega | null | undefined,
  compra?: CompraEmProcesso | null,
): number | undefined => {
  if (compra && (!tipo || tipo.id === compra.tipo_entrega.id)) return compra.frete;
  return typeof tipo?.frete === 'number' ? Math.max(tipo.frete - (tipo.desconto ?? 0), 0) : undefined;
};
