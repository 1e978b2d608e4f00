import { Pipe, type PipeTransform } from '@angular/core';
import { type Lista } from '@app/core/models/lista';

/** A list without a name is found by this. */
@Pipe({ name: 'nomeDaLista' })
export class NomeDaListaPipe implements PipeTransform {
  transform({ nome }: Lista): string {
    return nome?.trim() || 'Lista sem nome';
  }
}
