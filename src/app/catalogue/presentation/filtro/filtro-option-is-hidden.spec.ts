/*
 * Checks both directions of the hiding rule on one set of filters, in which a department and
 * sections of two departments are checked at once.
 */
import { FiltroOptionIsHiddenPipe } from '@app/catalogue/presentation/filtro/filtro-option-is-hidden.pipe';
import { type Filtro } from '@app/core/models/filtro';

const [BEBIDAS, PADARIA, LIMPEZA] = [1, 2, 3];
const filtro = (name: string, ...options: object[]) => ({ name, options }) as Filtro;
const secao = (value: string, departamento: number, checked = false) => ({ value, departamento, checked });

it('the filter hides what lies outside the checked sections, or outside the checked department', () => {
  // Returns the values of the options of one filter that the pipe leaves visible, judged against
  // all the filters.
  const visiveis = (type: string, ..._filters: Filtro[]) =>
    _filters
      .flatMap(({ name, options }) => (name === type ? options : []))
      .filter((opcao) => !new FiltroOptionIsHiddenPipe().transform(opcao, { type, _filters }))
      .map(({ value }) => value);
  const departamentos = [BEBIDAS, PADARIA, LIMPEZA].map((id) => ({ value: String(id), checked: id === PADARIA }));
  const secoes = [secao('11', BEBIDAS, true), secao('21', PADARIA, true), secao('22', PADARIA), secao('31', LIMPEZA)];
  const filtros = [filtro('departamento', ...departamentos), filtro('secao', ...secoes)];
  // The checked sections 11 and 21 belong to departments 1 and 2, so only 3 is hidden.
  expect(visiveis('departamento', ...filtros)).toEqual(['1', '2']);
  // Department 2 is checked, so section 11 disappears although it is checked too.
  expect(visiveis('secao', ...filtros)).toEqual(['21', '22']);
});
