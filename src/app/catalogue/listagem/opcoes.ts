import { type Filtro } from '@app/core/models/filtro';

export const isOrdem = ({ name }: Filtro): boolean => name === 'orderby';

export const comOpcaoTodos = (filtro: Filtro): Filtro =>
  filtro.options[0]?.label === 'Todos'
    ? filtro
    : { ...filtro, options: [{ value: '0', label: 'Todos', checked: true }, ...filtro.options] };

/** Checks only the option with this value. If the value is null, unchecks all options. */
export const marcarSomente = (filtro: Filtro, value: string | null): Filtro => ({
  ...filtro,
  options: filtro.options.map((option) => ({ ...option, checked: option.value === value })),
});

/**
 * Checks the filter's default options, and unchecks all others. Defaults are the options marked by `comInicio`, or else
 * "Todos" (the value 0).
 */
export const comPadrao = (filtro: Filtro): Filtro => ({
  ...filtro,
  options: filtro.options.map((option) => ({
    ...option,
    checked: option.isDefault ?? String(option.value) === '0',
  })),
});

/** Marks the options that are checked now as the filter's defaults. `comPadrao` can then restore them. */
export const comInicio = (filtro: Filtro): Filtro => ({
  ...filtro,
  options: filtro.options.map((option) => ({ ...option, isDefault: Boolean(option.checked) })),
});
