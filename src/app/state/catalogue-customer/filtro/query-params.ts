import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';

/**
 * Returns the selected options as a query. The values aren't encoded, because `marcarOpcoes` and the pages read the
 * query without decoding it.
 */
export const getQueryParams = (filtros: Filtro[]): string =>
  filtros
    .map(({ name, multiple, options }) => {
      const values = options.filter(({ checked, value }) => checked && value !== null).map(({ value }) => value);
      const value = (multiple ? values : values.slice(0, 1)).join(',');
      return value && `${name}=${value}`;
    })
    .filter(Boolean)
    .join('&');

/**
 * In each filter that the query names, selects exactly the options from the query. Leaves the other filters unchanged.
 */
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
