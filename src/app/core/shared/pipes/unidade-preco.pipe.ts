import { Pipe, type PipeTransform } from '@angular/core';
import { type FaixaPreco, type Produto } from '@app/core/models/produto';

/** Returns the price per kilo, litre or other unit of measure, which is shown beside the product's price. */
@Pipe({ name: 'unidadePrecoPipe' })
export class UnidadePrecoPipe implements PipeTransform {
  transform(produto: Produto, antigo = false, faixa?: FaixaPreco | null, porUnidade = false): number {
    const { oferta, unidade_fracao: fracao } = produto;
    const original = (produto.em_oferta && oferta ? oferta.preco_original : produto.preco_original) ?? 0;
    if (!fracao || (porUnidade && produto.exibe_preco_original)) return original;
    if (faixa) return faixa.preco_oferta_fracao ?? 0;
    return (antigo ? oferta?.preco_antigo_fracao : oferta?.preco_oferta_fracao) || fracao.preco;
  }
}
