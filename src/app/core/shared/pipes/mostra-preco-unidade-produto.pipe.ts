/*
 * Decides in order: `unidade_fracao` gives true whatever `fracao` says, then `fracao` gives false,
 * and only after that do the flags of product and offer count.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { type Produto } from '@app/core/models/produto';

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
