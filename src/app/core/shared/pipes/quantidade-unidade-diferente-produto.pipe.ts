import { Pipe, type PipeTransform } from '@angular/core';
import { type Produto } from '@app/core/models/produto';

/** Returns the weight or measure of one unit, such as 0.5 (kg). Returns 0 for products that are sold by the piece. */
@Pipe({ name: 'quantidadeUnidadeDiferenteProduto' })
export class QuantidadeUnidadeDiferenteProdutoPipe implements PipeTransform {
  transform(produto: Pick<Produto, 'possui_unidade_diferente' | 'quantidade_unidade_diferente'>): number {
    return produto.possui_unidade_diferente ? produto.quantidade_unidade_diferente : 0;
  }
}
