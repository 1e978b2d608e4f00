import { type TipoEntrega } from '@app/core/models/tipo-entrega';

/** Those that the store puts forward come first; then by name, letter by letter as the back end sorts. */
export const getTiposEntregaOrdenados = (tipos: readonly TipoEntrega[]): TipoEntrega[] =>
  tipos.toSorted(
    (um, outro) =>
      Number(outro.alocar ?? 0) - Number(um.alocar ?? 0) ||
      Number(um.descricao > outro.descricao) - Number(um.descricao < outro.descricao),
  );
