import { type FormaPagamento } from '@app/core/models/forma-pagamento';
import { dinheiro, emCentavos } from '@app/core/shared/pipes/dinheiro';
import { isSemJuros, textoDosJuros } from '@app/core/shared/pipes/juros';

export interface OpcaoParcela {
  /** The number of installments, as text. */
  value: string;
  text: string;
  /** The sum of all installments, with interest. */
  info: number;
}

const opcao = (forma: FormaPagamento, parcelas: number, total: number): OpcaoParcela => ({
  value: String(parcelas),
  text: `${parcelas} x de ${dinheiro(emCentavos(total / parcelas))} ${textoDosJuros(forma, parcelas)}`,
  info: emCentavos(total),
});

/**
 * Interest is compound, from the first month on.
 *
 * Interest is also charged on `descontoFrete`, a promotion code's discount on the delivery fee: the store subtracts
 * that discount only after adding the interest.
 */
export const opcoesParcela = (forma: FormaPagamento, total: number, descontoFrete = 0): OpcaoParcela[] => {
  const { parcelas, juros, valor_minimo_parcela: minimo } = forma;
  const maximo = total / (minimo && minimo > 0 ? minimo : 1) || 1;

  const opcoes: OpcaoParcela[] = [];
  for (let n = 1, comJuros = total + descontoFrete; n <= parcelas && n <= maximo; n++) {
    comJuros += (comJuros / 100) * (juros ?? 0);
    opcoes.push(opcao(forma, n, isSemJuros(forma, n) ? total : comJuros - descontoFrete));
  }
  if (!opcoes.length && minimo && maximo <= minimo) {
    opcoes.push(opcao(forma, 1, total));
  }
  return opcoes;
};
