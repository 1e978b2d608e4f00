/*
 * Builds a product's unit label: a fraction of 100 and "g" gives "100g", but
 * `exibe_preco_original` brings back the product's own unit.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { type Produto } from '@app/core/models/produto';

@Pipe({ name: 'unidadeSigla' })
export class UnidadeSiglaPipe implements PipeTransform {
  transform({ unidade_fracao: fracao, exibe_preco_original, unidade_sigla }: Produto): string {
    return fracao && !exibe_preco_original ? `${fracao.fracao}${fracao.sigla}` : unidade_sigla.toLowerCase();
  }
}
