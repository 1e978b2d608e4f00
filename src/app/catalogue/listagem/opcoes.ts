import { type Filtro } from '@app/core/models/filtro';

/** A group offers all at once, in front of its options, unless the server does so itself. */
export const comOpcaoTodos = (filtro: Filtro): Filtro =>
  filtro.options[0]?.label === 'Todos'
    ? filtro
    : { ...filtro, options: [{ value: '0', label: 'Todos', checked: true }, ...filtro.options] };

/** Exactly the option with this value is checked. */
export const marcarSomente = (filtro: Filtro, value: string): Filtro => ({
  ...filtro,
  options: filtro.options.map((option) => ({ ...option, checked: option.value === value })),
});
