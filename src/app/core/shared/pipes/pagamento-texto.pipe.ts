import { Pipe, type PipeTransform } from '@angular/core';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';

/** Returns "**** " with the last four digits of the card's number. For a payment without a card, returns the amount. */
@Pipe({ name: 'pagamentoTextoPipe' })
export class PagamentoTextoPipe implements PipeTransform {
  transform(pagamento: string | { cc_number?: string | null; valor: number }): string {
    const numero = typeof pagamento === 'string' ? pagamento : pagamento.cc_number;
    if (numero) return `**** ${numero.slice(-4)}`;
    return typeof pagamento === 'string' ? '**** ' : dinheiro(pagamento.valor);
  }
}
