import { Pipe, type PipeTransform } from '@angular/core';
import { itens } from '@app/core/shared/unidades';

/** For example "1 item" or "12 itens". */
@Pipe({ name: 'qtdItensProdutos' })
export class QtdItensProdutosPipe implements PipeTransform {
  transform(produtos: readonly { quantidade: number }[]): string {
    // Round to thousandths: the sum of binary fractions has meaningless digits at its end.
    const soma = Math.round(produtos.reduce((total, { quantidade }) => total + quantidade, 0) * 1000) / 1000;
    return itens(soma);
  }
}
