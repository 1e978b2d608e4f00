import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';

/** The checked options as the query of a listing. The values aren't encoded: the pages split this text again. */
export const getQueryParams = (filtros: Filtro[]): string =>
  filtros
    .map(({ name, multiple, options }) => {
      const values = options.filter(({ checked, value }) => checked && value !== null).map(({ value }) => value);
      const value = (multiple ? values : values.slice(0, 1)).join(',');
      return value && `${name}=${value}`;
    })
    .filter(Boolean)
    .join('&');

/** Checks exactly the options that a query names. Groups that the query doesn't name stay as they are. */
export const marcarOpcoes = (filtros: Filtro[], query: string): Filtro[] => {
  const checked = new Map(
    query
      .split('&')
      .filter(Boolean)
      .map((part): [string, string] => {
        const [name = '', ...value] = part.split('=');
        return [name, value.join('=')];
      }),
  );
  const isChecked = ({ multiple }: Filtro, { value }: FiltroOpcao, asked: string) =>
    String(value ?? '') !== '' && (multiple ? asked.split(',').includes(String(value)) : asked === String(value));

  return filtros.map((filtro) => {
    const asked = checked.get(filtro.name);
    if (asked === undefined) return filtro;
    return {
      ...filtro,
      options: filtro.options.map((option) => ({ ...option, checked: isChecked(filtro, option, asked) })),
    };
  });
};
