/*
 * Joins the amount of one installment, written by `dinheiro`, with the interest wording from
 * `textoDosJuros`.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { textoDosJuros } from '@app/core/shared/pipes/juros';

interface PagamentoParcelado {
  valor: number;
  juros?: number | null;
  parcelas: number;
  forma_pagamento: Parameters<typeof textoDosJuros>[0];
}

/** Describes the installments of a payment, for example "3x de R$ 10,00 sem juros". */
@Pipe({ name: 'parcelasTextoPipe' })
export class ParcelasTextoPipe implements PipeTransform {
  transform({ valor, juros, parcelas, forma_pagamento }: PagamentoParcelado): string {
    // `juros` is an amount of money here, unlike the percentage in `forma_pagamento`: 90 plus 9 in
    // 3 installments gives 33 each.
    return `${parcelas}x de ${dinheiro((valor + (juros ?? 0)) / parcelas)} ${textoDosJuros(forma_pagamento, parcelas)}`;
  }
}
