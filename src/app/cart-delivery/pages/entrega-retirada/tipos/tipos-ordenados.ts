import { type TipoEntrega } from '@app/core/models/tipo-entrega';

/**
 * Sorts the delivery types by the rank that the store gives them (`alocar`), highest first, then by name. Names are
 * compared by character code, as the back end does.
 */
export const getTiposEntregaOrdenados = (tipos: readonly TipoEntrega[]): TipoEntrega[] =>
  [...tipos].sort(
    (um, outro) =>
      Number(outro.alocar ?? 0) - Number(um.alocar ?? 0) ||
      Number(um.descricao > outro.descricao) - Number(um.descricao < outro.descricao),
  );
