import { Pipe, type PipeTransform } from '@angular/core';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';

interface PagamentoParcelado {
  valor: number;
  juros?: number | null;
  parcelas: number;
  /** Without `parcelas_sem_juros` every number of installments is free of interest. */
  forma_pagamento: { parcelas_sem_juros?: number | null; juros?: number | null };
}

/** "3x de R$ 10,00 sem juros" */
@Pipe({ name: 'parcelasTextoPipe' })
export class ParcelasTextoPipe implements PipeTransform {
  transform({ valor, juros, parcelas, forma_pagamento }: PagamentoParcelado): string {
    const { parcelas_sem_juros: semJuros, juros: taxa } = forma_pagamento;
    const condicao = semJuros === undefined || parcelas <= (semJuros ?? 0) ? 'sem juros' : `com juros de ${taxa}% a.m.`;
    return `${parcelas}x de ${dinheiro((valor + (juros ?? 0)) / parcelas)} ${condicao}`;
  }
}
