/*
 * Gives a list's trimmed name, or "Lista sem nome" if it is missing or blank.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { type Lista } from '@app/core/models/lista';

@Pipe({ name: 'nomeDaLista' })
export class NomeDaListaPipe implements PipeTransform {
  transform({ nome }: Lista): string {
    return nome?.trim() || 'Lista sem nome';
  }
}
