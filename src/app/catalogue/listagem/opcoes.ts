import { type Filtro } from '@app/core/models/filtro';

export const isOrdem = ({ name }: Filtro): boolean => name === 'orderby';

/** Puts the option "Todos" first, unless the server has sent it. */
export const comOpcaoTodos = (filtro: Filtro): Filtro =>
  filtro.options[0]?.label === 'Todos'
    ? filtro
    : { ...filtro, options: [{ value: '0', label: 'Todos', checked: true }, ...filtro.options] };

/** Checks the option with this value, and unchecks all others. If the value is null, unchecks all. */
export const marcarSomente = (filtro: Filtro, value: string | null): Filtro => ({
  ...filtro,
  options: filtro.options.map((option) => ({ ...option, checked: option.value === value })),
});

/** Resets the group to its defaults: the options that `comInicio` has marked, or else "Todos" (the value 0). */
export const comPadrao = (filtro: Filtro): Filtro => ({
  ...filtro,
  options: filtro.options.map((option) => ({
    ...option,
    checked: option.isDefault ?? String(option.value) === '0',
  })),
});

/** Makes the options that are checked now the group's default. */
export const comInicio = (filtro: Filtro): Filtro => ({
  ...filtro,
  options: filtro.options.map((option) => ({ ...option, isDefault: Boolean(option.checked) })),
});
