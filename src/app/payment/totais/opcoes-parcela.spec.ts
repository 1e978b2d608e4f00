/*
 * Checks the list of installment options that `opcoesParcela` builds from a payment method and a
 * total. Each case gives only the fields that matter to it, and the expected pairs of text and
 * sum, so the order and the length of the list are checked too.
 */
import { type FormaPagamento } from '@app/core/models/forma-pagamento';
import { opcoesParcela } from '@app/payment/totais/opcoes-parcela';

describe('installments', () => {
  // Interest runs from the first month, even where one installment is free of it. In the first
  // case 100 grows to 102, then 104.04, then 106.12, and 104.04 / 2 gives the 52.02 in the text.
  it.each<[quem: string, forma: Partial<FormaPagamento>, total: number, opcoes: [string, number][]]>([
    [
      'with interest from the second on',
      { parcelas: 3, parcelas_sem_juros: 1, juros: 2, valor_minimo_parcela: 10 },
      100,
      [
        ['1 x de R$ 100,00 sem juros', 100],
        ['2 x de R$ 52,02 com juros de 2% a.m.', 104.04],
        ['3 x de R$ 35,37 com juros de 2% a.m.', 106.12],
      ],
    ],
    [
      'as many as the smallest one allows',
      { parcelas: 12, parcelas_sem_juros: 3, juros: 1.99, valor_minimo_parcela: 50 },
      250,
      [
        ['1 x de R$ 250,00 sem juros', 250],
        ['2 x de R$ 125,00 sem juros', 250],
        ['3 x de R$ 83,33 sem juros', 250],
        ['4 x de R$ 67,63 com juros de 1.99% a.m.', 270.5],
        ['5 x de R$ 55,18 com juros de 1.99% a.m.', 275.88],
      ],
    ],
    [
      'without any interest',
      { parcelas: 2, juros: 2 },
      10,
      [
        ['1 x de R$ 10,00 sem juros', 10],
        ['2 x de R$ 5,00 sem juros', 10],
      ],
    ],
    [
      'free of interest, where the method tells of none',
      { parcelas: 2, parcelas_sem_juros: 1, juros: null },
      10,
      [
        ['1 x de R$ 10,00 sem juros', 10],
        ['2 x de R$ 5,00 sem juros', 10],
      ],
    ],
    [
      'one, of less than the smallest',
      { parcelas: 12, valor_minimo_parcela: 10 },
      5,
      [['1 x de R$ 5,00 sem juros', 5]],
    ],
    [
      'one that bears interest in name only',
      { parcelas: 0, parcelas_sem_juros: 0, juros: 2, valor_minimo_parcela: 30 },
      20,
      [['1 x de R$ 20,00 com juros de 2% a.m.', 20]],
    ],
    ['one for nothing', { parcelas: 3, parcelas_sem_juros: 1 }, 0, [['1 x de R$ 0,00 sem juros', 0]]],
    ['none below one real', { parcelas: 3 }, 0.5, []],
  ])('are offered %s', (_quem, forma, total, opcoes) => {
    const oferecidas = opcoesParcela(forma as FormaPagamento, total);
    // The formatted amounts contain no-break spaces, which would not equal the plain spaces typed
    // in the cases.
    expect(oferecidas.map(({ text, info }) => [text.replaceAll('\u00a0', ' '), info])).toEqual(opcoes);
  });
});
