import { Pipe, type PipeTransform } from '@angular/core';
import { itens } from '@app/core/shared/unidades';

/** "1 item", "12 itens" */
@Pipe({ name: 'qtdItensProdutos' })
export class QtdItensProdutosPipe implements PipeTransform {
  transform(produtos: readonly { quantidade: number }[]): string {
    // Thousandths are enough for any scale; further digits are noise of the sum.
    const soma = Math.round(produtos.reduce((total, { quantidade }) => total + quantidade, 0) * 1000) / 1000;
    return itens(soma);
  }
}
