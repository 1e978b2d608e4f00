import { Pipe, type PipeTransform } from '@angular/core';

/** Formats grams as on a food label: amounts of up to one gram are given in milligrams. */
@Pipe({ name: 'gramaToMiligrama' })
export class GramaToMiligramaPipe implements PipeTransform {
  transform(gramas: string | number | null | undefined): string {
    if (!gramas) return '0g';
    if (Number(gramas) > 1) return `${String(gramas).replace('.', ',')}g`;
    return `${Number((Number(gramas) * 1000).toFixed(6))}mg`;
  }
}
