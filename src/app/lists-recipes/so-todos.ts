import { comOpcaoTodos } from '@app/catalogue/listagem/opcoes';
import { type Filtro } from '@app/core/models/filtro';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';

/**
 * A filter with the single option "Todos". Shown until the departments have loaded, so that the products below the
 * filter don't move.
 */
export const SO_TODOS: Filtro = comOpcaoTodos({
  label: 'Departamento',
  name: 'departamento',
  type: FiltroTipo.EXTERNAL,
  multiple: false,
  options: [],
});
