import { Pipe, type PipeTransform } from '@angular/core';
import { itens } from '@app/core/shared/unidades';

@Pipe({ name: 'qtdItensProdutos' })
export class QtdItensProdutosPipe implements PipeTransform {
  transform(produtos: readonly { quantidade: number }[]): string {
    // Round to thousandths, because sums of decimals aren't exact: 0.1 + 0.2 gives 0.30000000000000004.
    const soma = Math.round(produtos.reduce((total, { quantidade }) => total + quantidade, 0) * 1000) / 1000;
    return itens(soma);
  }
}
