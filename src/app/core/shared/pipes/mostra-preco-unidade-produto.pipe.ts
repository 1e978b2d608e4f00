import { Pipe, type PipeTransform } from '@angular/core';
import { type Produto } from '@app/core/models/produto';

/** True if the price per kilo, litre or other unit of measure is shown beside the product's price. */
@Pipe({ name: 'mostraPrecoUnidadeProduto' })
export class MostraPrecoUnidadeProdutoPipe implements PipeTransform {
  transform(produto: Produto, fracao = false): boolean {
    if (produto.unidade_fracao) return true;
    if (fracao) return false;
    return Boolean(
      produto.possui_unidade_diferente && (produto.oferta?.exibe_preco_original || produto.exibe_preco_original),
    );
  }
}
