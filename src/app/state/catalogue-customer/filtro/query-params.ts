import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';

/**
 * Escapes the characters that have a meaning in a query, and commas, which separate the values of a filter. Ids such as
 * "/bebidas/sucos" stay as they are.
 */
const escapar = (value: string | null | undefined): string =>
  String(value ?? '').replace(/[%&+#,]/g, encodeURIComponent);

/**
 * Returns a filter from a page's URL as a part of a query. If the app has written the URL, the value is escaped already:
 * the function keeps these escapes. In a link that a person has written, the value isn't escaped.
 */
export const filtroDaUrl = (name: string, value: unknown): string =>
  `${name}=${String(value).replace(/[&+#]|%(?!2[356BC])/g, encodeURIComponent)}`;

/** Returns the selected options as a query. */
export const getQueryParams = (filtros: Filtro[]): string =>
  filtros
    .map(({ name, multiple, options }) => {
      const values = options.flatMap(({ checked, value }) => (checked && escapar(value)) || []);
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
    escapar(value) !== '' && (multiple ? asked.split(',') : [asked]).includes(escapar(value));

  return filtros.map((filtro) => {
    const asked = checked.get(filtro.name);
    if (asked === undefined) return filtro;
    return {
      ...filtro,
      options: filtro.options.map((option) => ({ ...option, checked: isChecked(filtro, option, asked) })),
    };
  });
};
