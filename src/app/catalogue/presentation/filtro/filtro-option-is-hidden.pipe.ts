import { Pipe, type PipeTransform } from '@angular/core';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';

/**
 * If a department is chosen, the sections of other departments are hidden. If sections are chosen, all departments
 * without a chosen section are hidden. A hidden option stays checked.
 */
@Pipe({ name: 'filtroOptionIsHidden' })
export class FiltroOptionIsHiddenPipe implements PipeTransform {
  transform({ value, departamento }: FiltroOpcao, { type, _filters }: { type: string; _filters: Filtro[] }): boolean {
    const marcadas = (name: string) =>
      _filters.find((filtro) => filtro.name === name)?.options.filter(({ checked }) => checked) ?? [];

    if (type === 'departamento') {
      const secoes = marcadas('secao');
      return secoes.length > 0 && secoes.every((secao) => secao.departamento !== Number.parseInt(value, 10));
    }
    if (type === 'secao') {
      const [escolhido] = marcadas('departamento');
      return Boolean(escolhido && +escolhido.value !== 0 && Number.parseInt(escolhido.value, 10) !== departamento);
    }
    return false;
  }
}
