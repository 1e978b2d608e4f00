/*
 * Words a delivery fee less its discount: a missing fee is still to be calculated, and a discount
 * that reaches or exceeds the fee gives `gratis`.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';

@Pipe({ name: 'valorFrete' })
export class ValorFretePipe implements PipeTransform {
  transform(frete: number | null | undefined, desconto: number | null | undefined = 0, gratis = 'Grátis'): string {
    if (typeof frete !== 'number') return 'a calcular';
    const valor = frete - (desconto ?? 0);
    return valor > 0 ? dinheiro(valor) : gratis;
  }
}
