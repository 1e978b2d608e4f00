import { Pipe, type PipeTransform } from '@angular/core';
import { type Produto } from '@app/core/models/produto';

/** What one step of the quantity weighs or measures; 0 for whole pieces. */
@Pipe({ name: 'quantidadeUnidadeDiferenteProduto' })
export class QuantidadeUnidadeDiferenteProdutoPipe implements PipeTransform {
  transform(produto: Pick<Produto, 'possui_unidade_diferente' | 'quantidade_unidade_diferente'>): number {
    return produto.possui_unidade_diferente ? produto.quantidade_unidade_diferente : 0;
  }
}
