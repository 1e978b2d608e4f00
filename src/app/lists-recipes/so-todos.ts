import { comOpcaoTodos } from '@app/catalogue/listagem/opcoes';
import { type Filtro } from '@app/core/models/filtro';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';

/** Stands in for the departments until they are known: the products below would move when they come. */
export const SO_TODOS: Filtro = comOpcaoTodos({
  label: 'Departamento',
  name: 'departamento',
  type: FiltroTipo.EXTERNAL,
  multiple: false,
  options: [],
});
