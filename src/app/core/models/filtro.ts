import { type FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';

/** A group of options with which the customer filters a list of products, such as all departments. */
export interface Filtro {
  label: string;
  /** The name of the query parameter that holds the checked options. */
  name: string;
  type: FiltroTipo;
  multiple: boolean;
  options: FiltroOpcao[];
}

export interface FiltroOpcao {
  label: string;
  value: string;
  checked?: boolean;
  count?: number;
  departamento?: number;
  /** The heading above the option on the filter page. */
  tipo?: string;
  isDefault?: boolean;
  /** True if the option isn't shown, because it is a section of a department that the customer hasn't chosen. */
  hidden?: boolean;
}
