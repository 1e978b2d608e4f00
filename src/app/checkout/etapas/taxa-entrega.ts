import { type TipoEntrega } from '@app/core/models/tipo-entrega';

/** What a delivery costs. Nothing is known of it without a type, or of a type without a price. */
export const taxaEntrega = (tipo: TipoEntrega | null | undefined): number | undefined =>
  typeof tipo?.frete === 'number' ? Math.max(tipo.frete - (tipo.desconto ?? 0), 0) : undefined;
