import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';

/**
 * What a delivery costs. Nothing is known of it without a type, or of a type without a price. An open purchase has its own
 * freight, whatever that type costs by now, unless another type is chosen for it.
 */
export const taxaEntrega = (
  tipo: TipoEntrega | null | undefined,
  compra?: CompraEmProcesso | null,
): number | undefined => {
  if (compra && (!tipo || tipo.id === compra.tipo_entrega.id)) return compra.frete;
  return typeof tipo?.frete === 'number' ? Math.max(tipo.frete - (tipo.desconto ?? 0), 0) : undefined;
};
