import { type Filtro } from '@app/core/models/filtro';

export const isOrdem = ({ name }: Filtro): boolean => name === 'orderby';

/** A group offers all at once, in front of its options, unless the server does so itself. */
export const comOpcaoTodos = (filtro: Filtro): Filtro =>
  filtro.options[0]?.label === 'Todos'
    ? filtro
    : { ...filtro, options: [{ value: '0', label: 'Todos', checked: true }, ...filtro.options] };

/** Exactly the option with this value is checked; with null none. */
export const marcarSomente = (filtro: Filtro, value: string | null): Filtro => ({
  ...filtro,
  options: filtro.options.map((option) => ({ ...option, checked: option.value === value })),
});

/** As it is before anybody chooses: only what stands for all is checked, or what the group starts with. */
export const comPadrao = (filtro: Filtro): Filtro => ({
  ...filtro,
  options: filtro.options.map((option) => ({
    ...option,
    checked: option.isDefault ?? String(option.value) === '0',
  })),
});

/** What is checked now is what the group starts with. */
export const comInicio = (filtro: Filtro): Filtro => ({
  ...filtro,
  options: filtro.options.map((option) => ({ ...option, isDefault: Boolean(option.checked) })),
});
