import { type FormaPagamento } from '@app/core/models/forma-pagamento';
import { dinheiro, emCentavos } from '@app/core/shared/pipes/dinheiro';

export interface OpcaoParcela {
  /** The number of installments, as text. */
  value: string;
  text: string;
  /** What is paid in all. */
  info: number;
}

const opcao = (parcelas: number, total: number, juros: string): OpcaoParcela => ({
  value: String(parcelas),
  text: `${parcelas} x de ${dinheiro(emCentavos(total / parcelas))} ${juros}`,
  info: emCentavos(total),
});

/** How a method lets a total be paid. Interest is compound, from the first month on. */
export const opcoesParcela = (forma: FormaPagamento, total: number): OpcaoParcela[] => {
  const { parcelas, parcelas_sem_juros: semJuros, juros, valor_minimo_parcela: minimo } = forma;
  const isSemJuros = (n: number) => semJuros === undefined || n <= (semJuros ?? 0);
  const textoJuros = `com juros de ${juros}% a.m.`;
  const maximo = total / (minimo && minimo > 0 ? minimo : 1) || 1;

  const opcoes: OpcaoParcela[] = [];
  for (let n = 1, comJuros = total; n <= parcelas && n <= maximo; n++) {
    comJuros += (comJuros / 100) * (juros ?? 0);
    opcoes.push(isSemJuros(n) ? opcao(n, total, 'sem juros') : opcao(n, comJuros, textoJuros));
  }
  if (!opcoes.length && minimo && maximo <= minimo) {
    opcoes.push(opcao(1, total, isSemJuros(1) ? 'sem juros' : textoJuros));
  }
  return opcoes;
};
