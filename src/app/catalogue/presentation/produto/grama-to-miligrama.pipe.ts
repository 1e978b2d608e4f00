import { Pipe, type PipeTransform } from '@angular/core';

/** Writes an amount in grams as a food label does: up to one gram in milligrams. */
@Pipe({ name: 'gramaToMiligrama' })
export class GramaToMiligramaPipe implements PipeTransform {
  transform(gramas: string | number | null | undefined): string {
    if (!gramas) return '0g';
    if (Number(gramas) > 1) return `${String(gramas).replace('.', ',')}g`;
    return `${Number((Number(gramas) * 1000).toFixed(6))}mg`;
  }
}
