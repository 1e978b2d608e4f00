import { Pipe, type PipeTransform } from '@angular/core';
import { numero } from '@app/core/shared/pipes/dinheiro';

/** Writes a quantity with its unit: "500g", "1,25kg"; for one kilo only "kg". */
@Pipe({ name: 'unidadeDiferente' })
export class UnidadeDiferentePipe implements PipeTransform {
  transform(quantidade: number | null | undefined = 1, unidade = 'kg', sempre = false): string {
    const sigla = unidade.toLowerCase();
    if (!quantidade) return sigla;
    if (sigla === 'kg' && quantidade < 1) return `${numero(quantidade * 1000)}g`;
    return sempre || (sigla === 'kg' && quantidade !== 1) ? `${numero(quantidade)}${sigla}` : sigla;
  }
}
