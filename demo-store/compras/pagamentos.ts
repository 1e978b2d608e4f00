/*
 * Supplies the payment methods, saved cards and credit coupons of the demo store, and calculates
 * the discounts and interest that change the amount to pay. `formas` is one shared list: `grupo`
 * arranges it by centre and time of payment, and `comJuros` reads the instalment terms from it.
 * The discount functions work only with the amounts passed to them and store nothing. Cards and
 * coupons are created anew on each call, so a caller can change its own list.
 */
import type { Cupom } from '@app/core/models/cupom';
import type { FormaPagamento } from '@app/core/models/forma-pagamento';
import { addDays, addHours, subDays } from 'date-fns';
import { centavos } from '../catalogo/produtos.ts';
import type { NoFio } from '../fio.ts';

/**
 * The defaults describe a credit card that is paid in advance, with six instalments free of
 * interest. `resto` is spread last and wins over them. Without a `bandeira`, the logo is
 * "dinheiro.png".
 */
const forma = (id: number, descricao: string, bandeira: string, resto: Partial<FormaPagamento> = {}): FormaPagamento =>
  ({
    id,
    descricao,
    bandeira,
    logomarca: `${bandeira || 'dinheiro'}.png`,
    mensagem: '',
    pagamento: 'Pre',
    tipo_pagamento: 'credito',
    carteira_digital: false,
    adquirente: { id: 3, component: 'cartao', permitir_cofre_cartoes: true },
    adquirente_id: 3,
    parcelas: 6,
    parcelas_sem_juros: 6,
    juros: 0,
    valor_minimo_parcela: 10,
    mascara_cartao: '9999 9999 9999 9999',
    intervalo_pagamento: 30,
    ...resto,
  }) as FormaPagamento;

/**
 * The order matters. The card routes take the first method with a given `tipo_pagamento`, so
 * "debito" finds 23 and not 31, and "voucher" finds 25 and not 32. `grupo` also shows its types in
 * this order.
 */
export const formas: FormaPagamento[] = [
  forma(21, 'Visa', 'visa', { parcelas_sem_juros: 2, juros: 1.99 }),
  forma(22, 'Mastercard', 'mastercard', { mascara_cartao: null }),
  forma(28, 'Amex', 'amex', { mascara_cartao: '9999 999999 99999' }),
  forma(23, 'Débito Visa', 'visa', { tipo_pagamento: 'debito', parcelas: 1, adquirente_id: 4 }),
  forma(24, 'Cartão Mercado Demo', 'mercado', { tipo_pagamento: 'cartao_da_loja', adquirente_id: 5 }),
  forma(25, 'Vale-alimentação', 'vale', { tipo_pagamento: 'voucher', parcelas: 1, adquirente_id: 6 }),
  forma(26, 'PIX', 'pix', {
    tipo_pagamento: 'carteira_digital',
    carteira_digital: true,
    parcelas: 1,
    adquirente: null,
  }),
  forma(27, 'Carteira do Celular', 'carteira', {
    tipo_pagamento: 'carteira_digital',
    carteira_digital: true,
    parcelas: 1,
    adquirente: null,
  }),
  forma(1, 'Dinheiro', '', { pagamento: 'Pos', parcelas: 1, adquirente: null }),
  forma(31, 'Débito na entrega', 'visa', { pagamento: 'Pos', tipo_pagamento: 'debito', parcelas: 1, adquirente: null }),
  forma(32, 'Vale-refeição na entrega', 'vale', {
    pagamento: 'Pos',
    tipo_pagamento: 'voucher',
    parcelas: 1,
    adquirente: null,
    mensagem: '<p>Leve um <b>documento com foto</b>.</p>',
  }),
];

/** Returns the payment methods that the store `centro` accepts. "Loja Norte" takes no meal vouchers at the door. */
export const formasDoCentro = (centro: number) => formas.filter(({ id }) => centro !== 2 || id !== 32);

const rotulos: Record<string, string> = {
  credito: 'Crédito',
  debito: 'Débito',
  cartao_da_loja: 'Cartão da loja',
  voucher: 'Voucher',
  carteira_digital: 'Carteira digital',
};

/**
 * Groups the methods of one centre by `tipo_pagamento`, for payment in advance ("Pre") or at the
 * door ("Pos"). Types come from the methods that remain after filtering, so there are no empty
 * groups: centre 2 with "Pos" loses method 32 and thus has no voucher group.
 */
export const grupo = (centro: number, pagamento: 'Pre' | 'Pos') => {
  const dela = formasDoCentro(centro).filter((uma) => uma.pagamento === pagamento);
  // A Set keeps the order of first insertion, so the groups follow the order in `formas`.
  const tipos = [...new Set(dela.map(({ tipo_pagamento }) => tipo_pagamento))];
  return {
    ativo: true,
    tipos: tipos.map((titulo) => ({
      titulo,
      label: rotulos[titulo] ?? titulo,
      disponiveis: dela.filter(({ tipo_pagamento }) => tipo_pagamento === titulo),
    })),
  };
};

/**
 * The last card has an `adquirente_id` of 9, which no method in `formas` uses, so code that
 * matches cards to methods by this id finds nothing for it.
 */
export const cartoesSalvos = () => [
  { id: 61, numero_cartao: '4111 **** **** 1111', bandeira: 'visa', adquirente_id: 3 },
  { id: 62, numero_cartao: '5555 **** **** 4444', bandeira: 'mastercard', adquirente_id: 3 },
  { id: 63, numero_cartao: '6062 **** **** 0001', bandeira: '', adquirente_id: 3 },
  { id: 64, numero_cartao: '3530 **** **** 0000', bandeira: 'desconhecida', adquirente_id: 9 },
];

/**
 * The dates count from the moment of the call, so the list keeps its mix of cases on whatever day
 * it is created: 82 expires in five hours, 85 expired a day ago, 83 has no expiry date and 86 is
 * already used.
 */
export const criarCupons = (): NoFio<Cupom>[] => {
  // With an empty `motivo`, the coupon gets no `cupom_motivo` key and a general text in
  // `observacoes`.
  const cupom = (id: number, valor: number, motivo: string, validade: Date | null, resto: Partial<NoFio<Cupom>> = {}) =>
    ({
      id,
      codigo: `CUPOM${id}`,
      observacoes: motivo || 'Cupom de crédito',
      valor,
      created: subDays(new Date(), 10).toISOString(),
      validade: validade?.toISOString() ?? null,
      ...(motivo && { cupom_motivo: { descricao: motivo } }),
      utilizado: false,
      ...resto,
    }) as NoFio<Cupom>;
  return [
    cupom(81, 10, 'Produto em falta', addDays(new Date(), 3)),
    cupom(82, 5, 'Atraso na entrega', addHours(new Date(), 5)),
    cupom(83, 7.5, '', null),
    cupom(84, 500, 'Indicação de amigos', addDays(new Date(), 30)),
    cupom(85, 15, 'Aniversário', subDays(new Date(), 1)),
    cupom(86, 12, 'Troca de produto', addDays(new Date(), 9), { utilizado: true, compra_id: 8700 }),
  ];
};

/**
 * Returns the discounts that come with a payment method. PIX (26) takes 5% of the products, so 80
 * gives 4. Debit at the door (31) takes a fixed 2, whatever the products cost. Other methods give
 * an empty list.
 */
export const descontosDaForma = (formaId: number, produtos: number) => {
  const desconto = { motivo: 1, desconto: 'V' };
  if (formaId === 26) {
    const valor = centavos(produtos * 0.05);
    return [{ ...desconto, id: 911, string: 'Desconto PIX', valor, total: valor }];
  }
  if (formaId === 31) return [{ ...desconto, id: 912, string: 'Desconto débito na entrega', valor: 2, total: 2 }];
  return [];
};

/**
 * Returns the amount to pay. With more instalments than `parcelas_sem_juros`, adds compound interest for all
 * instalments.
 */
export const comJuros = (formaId: number, parcelas: number, valor: number): number => {
  // For an unknown `formaId` both values are undefined. The fallback below then compares
  // `parcelas` with itself, and the amount stays unchanged.
  const { parcelas_sem_juros, juros } = formas.find(({ id }) => id === formaId) ?? {};
  // The exponent is the total number of instalments, not just those beyond the free ones. Visa has
  // 2 free instalments at 1.99%: an amount of 100 stays 100 in 2 instalments, but in 3 it becomes
  // 100 * 1.0199 ** 3, about 106.09.
  return parcelas > (parcelas_sem_juros ?? parcelas) ? centavos(valor * (1 + (juros ?? 0) / 100) ** parcelas) : valor;
};

/** Returns the discount that a promotion code gives, either on the products or on the freight. */
export const codigo = (texto: string, produtos: number, frete: number) => {
  // The text is put in upper case, here and in the switch, so "dez" works like "DEZ". The other
  // two codes replace the id 901 with their own.
  const desconto = { id: 901, codigo: texto.toUpperCase(), motivo: 6, string: `Código ${texto.toUpperCase()}` };
  switch (texto.toUpperCase()) {
    case 'DEZ':
      // For a percentage, `valor` holds the rate and `total` the amount in money: products of 80
      // give a `total` of 8.
      return { descontos: [{ ...desconto, desconto: 'P', valor: 10, total: centavos(produtos * 0.1) }] };
    case 'VALE5':
      return { descontos: [{ ...desconto, id: 902, desconto: 'V', valor: 5, total: 5 }] };
    case 'FRETEZERO':
      // This discount comes under `frete` and covers the whole freight. The result has no
      // `descontos` key of its own, so the caller must supply a default for it.
      return {
        frete: {
          descontos: [{ ...desconto, id: 903, tipo_codigo: 'FRETE', valor: frete, total: frete }],
          total: frete,
        },
      };
    default:
      // An unknown or missing code is no error. It gives neither key, and the caller's defaults
      // apply.
      return {};
  }
};
