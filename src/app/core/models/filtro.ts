import { type FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';

/** A group of options that narrow a listing. */
export interface Filtro {
  label: string;
  /** Key in the listing's query. */
  name: string;
  type: FiltroTipo;
  /** Several options may be checked. */
  multiple: boolean;
  options: FiltroOpcao[];
}

export interface FiltroOpcao {
  label: string;
  value: string;
  checked?: boolean;
  count?: number;
  /** The department that the option belongs to. */
  departamento?: number;
  /** Heading under which the filter page puts it. */
  tipo?: string;
  isDefault?: boolean;
  /** Ruled out by another choice. */
  hidden?: boolean;
}
