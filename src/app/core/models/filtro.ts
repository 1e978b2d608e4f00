import { type FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';

/** A filter of a list of products, with its options. */
export interface Filtro {
  label: string;
  /** The name of the query parameter. */
  name: string;
  type: FiltroTipo;
  /** True if several options may be checked. */
  multiple: boolean;
  options: FiltroOpcao[];
}

export interface FiltroOpcao {
  label: string;
  value: string;
  checked?: boolean;
  count?: number;
  /** The id of the department that the option belongs to. */
  departamento?: number;
  /** The heading above the option on the filter page. */
  tipo?: string;
  isDefault?: boolean;
  /** True if another checked option excludes this one. */
  hidden?: boolean;
}
