/*
 * Checks the helpers behind texts, prices and form fields, grouped into texts, products and forms.
 * The pipes are created with `new` and called through `transform`; this works without Angular's
 * test bed because the ones used here inject nothing. Tables for `it.each` hold the inputs with
 * the expected result, and the title prints them. The cases share no changing state, so their
 * order doesn't matter.
 */
import { FormControl } from '@angular/forms';
import { type Produto } from '@app/core/models/produto';
import { FormValidators } from '@app/core/shared/forms/form-validators';
import { semPais } from '@app/core/shared/forms/telefone.directive';
import { ValidationPatterns } from '@app/core/shared/forms/validation-patterns';
import { linhaDeEndereco } from '@app/core/shared/linha-de-endereco';
import { dinheiro, emCentavos } from '@app/core/shared/pipes/dinheiro';
import { PagamentoTextoPipe } from '@app/core/shared/pipes/pagamento-texto.pipe';
import { ParcelasTextoPipe } from '@app/core/shared/pipes/parcelas-texto.pipe';
import { QtdItensProdutosPipe } from '@app/core/shared/pipes/qtd-itens-produtos.pipe';
import { QuantidadeMaximaProdutoPipe } from '@app/core/shared/pipes/quantidade-maxima-produto.pipe';
import { ReplaceVariablesPipe } from '@app/core/shared/pipes/replace-variables.pipe';
import { UnidadeDiferentePipe } from '@app/core/shared/pipes/unidade-diferente.pipe';
import { UnidadePrecoPipe } from '@app/core/shared/pipes/unidade-preco.pipe';
import { ValorFretePipe } from '@app/core/shared/pipes/valor-frete.pipe';
import { produtoUrl, SlugifyUtils } from '@app/core/shared/slugify-utils';
import { ValidationMessagesPipe } from '@app/core/shared/validation-messages.pipe';

/**
 * `Intl` puts a no-break space after "R$". Making it a plain space lets the expected texts be
 * typed normally.
 */
const plain = (text: string) => text.replaceAll('\u00a0', ' ');

describe('texts', () => {
  // Commas and hyphens vanish, so "1,5l" becomes "15l", while a run of spaces becomes a single
  // hyphen.
  it.each([
    ['Água Mineral Natural Prata  1,5l Alcalina Pet', 'agua-mineral-natural-prata-15l-alcalina-pet'],
    ['  Couve-flor ', 'couveflor'],
    [null, ''],
  ])('the slug of %j is %j', (name, slug) => expect(SlugifyUtils.slugify(name)).toBe(slug));

  // The slug of this name is empty, so the id 7 appears a second time in its place.
  it('a product has an address, whatever letters its name is written in', () =>
    expect(produtoUrl({ produto_id: 7, descricao: '豆腐' })).toBe('/produto/7/7'));

  // A discount equal to the fee leaves 0, which reads as free; an undefined fee is unknown, not 0.
  it.each([
    [7.5, 0, 'R$ 7,50'],
    [12.9, 5, 'R$ 7,90'],
    [10, 10, 'Grátis'],
    [undefined, 0, 'a calcular'],
  ])('freight %j less %j reads %s', (freight, discount, text) =>
    expect(plain(new ValorFretePipe().transform(freight, discount))).toBe(text),
  );

  // -0.001 rounds to -0, which must lose its minus; -0.01 is a whole cent and keeps it.
  it('money that rounds to nothing has no minus', () =>
    expect([-0.001, -0.01].map((valor) => plain(dinheiro(valor)))).toEqual(['R$ 0,00', '-R$ 0,01']));

  it('half a cent is a whole one, on the screen as in a sum', () => {
    // 100 * 1.005 gives 100.49999999999999, which would round down; `toFixed(6)` first makes it
    // 100.5, so the result is 1.01.
    expect([2.135, 1.005, 8.345, 2.1349].map(emCentavos)).toEqual([2.14, 1.01, 8.35, 2.13]);
    expect(plain(dinheiro(2.135))).toBe('R$ 2,14');
  });

  // Below one kilo the unit changes to grams: 0.5 * 1000 gives "500g". The third value forces the
  // number to be written where it would be left out, as for 2 un, but a quantity of 0 still gives
  // the bare unit.
  it.each([
    [0.5, 'KG', false, '500g'],
    [1.25, 'KG', false, '1,25kg'],
    [1, 'kg', false, 'kg'],
    [1, 'kg', true, '1kg'],
    [0, 'kg', true, 'kg'],
    [2, 'un', false, 'un'],
    [2, 'un', true, '2un'],
  ])('%d %s (always: %s) reads %s', (quantity, unit, always, text) =>
    expect(new UnidadeDiferentePipe().transform(quantity, unit, always)).toBe(text),
  );

  it('count items without the noise of the sum', () => {
    const count = (...quantities: number[]) =>
      new QtdItensProdutosPipe().transform(quantities.map((quantidade) => ({ quantidade })));
    // The sum goes into the text without `Intl`, so its decimal mark is a point, not a comma.
    expect([count(), count(1), count(0.1, 0.2), count(1, 1)]).toEqual(['0 itens', '1 item', '0.3 itens', '2 itens']);
  });

  // In the last row the line is still empty when "São Paulo" comes, so no separator goes before
  // it.
  it.each([
    [linhaDeEndereco`${'Rua A'}, ${'1'} - ${'Centro'} / ${'SP'}`, 'Rua A, 1 - Centro / SP'],
    [linhaDeEndereco`${'Rua A'}, ${null} - ${undefined} / ${'SP'}`, 'Rua A / SP'],
    [linhaDeEndereco`${null} - ${''} ${'São Paulo'} / ${undefined}`, 'São Paulo'],
  ])('an address leaves out what is missing, with its separator: %s', (linha, texto) => expect(linha).toBe(texto));

  it('installments are free of interest up to the number that the method gives', () => {
    // The spread omits `parcelas_sem_juros` when no value is given, which means no limit. Null is
    // passed on and means that not even one installment is free.
    const text = (parcelas: number, parcelas_sem_juros?: number | null) =>
      plain(
        new ParcelasTextoPipe().transform({
          valor: 30,
          parcelas,
          forma_pagamento: { juros: 1.99, ...(parcelas_sem_juros !== undefined && { parcelas_sem_juros }) },
        }),
      );
    expect([text(3, 3), text(3), text(4, 3), text(1, null)]).toEqual([
      '3x de R$ 10,00 sem juros',
      '3x de R$ 10,00 sem juros',
      '4x de R$ 7,50 com juros de 1.99% a.m.',
      '1x de R$ 30,00 com juros de 1.99% a.m.',
    ]);
  });

  it('a payment shows its card or its value', () => {
    const pipe = new PagamentoTextoPipe();
    expect([pipe.transform('5555 **** 4444'), plain(pipe.transform({ valor: 9.9 }))]).toEqual(['**** 4444', 'R$ 9,90']);
  });

  it('variables are filled in literally, each once', () => {
    // As a plain replacement text, "$&" would put the matched "{{a}}" back.
    expect(new ReplaceVariablesPipe().transform('{{a}} {{a}}', { a: '$&' })).toBe('$& {{a}}');
  });
});

describe('products', () => {
  it('an offer lowers the maximum, a combo does not', () => {
    const pipe = new QuantidadeMaximaProdutoPipe();
    const max = (tipo_oferta_id: number, quantidade_maxima: number) =>
      pipe.transform({ quantidade_maxima: 10, oferta: { tipo_oferta_id, quantidade_maxima } } as Produto);
    // The product's own limit is 10: an offer limit of 2 lowers it, 20 doesn't, and the 2 of type
    // 4, the combo, is ignored.
    expect([max(1, 2), max(1, 20), max(4, 2)]).toEqual([2, 10, 10]);
  });

  it('the price per unit follows fraction, offer and band', () => {
    const pipe = new UnidadePrecoPipe();
    const oferta = { preco_original: 4, preco_oferta_fracao: 8, preco_antigo_fracao: 9 };
    const produto = { preco_original: 5, em_oferta: true, oferta, unidade_fracao: { preco: 10 } } as Produto;
    // In order: the offer's fraction price, its old one, the band's price, which wins over the
    // offer's, the offer's original price, and the product's own price once fraction and offer are
    // gone. The 10 is a fallback that isn't reached, because the offer has both fraction prices.
    expect([
      pipe.transform(produto),
      pipe.transform(produto, true),
      pipe.transform(produto, false, { id: '1', quantidade: 6, valor: 3, preco_oferta_fracao: 7 }),
      pipe.transform({ ...produto, exibe_preco_original: true }, false, null, true),
      pipe.transform({ ...produto, unidade_fracao: null, em_oferta: false }),
    ]).toEqual([8, 9, 7, 4, 5]);
  });
});

describe('forms', () => {
  // A validator returns null for a valid value. An empty CPF is valid too, so a field that must be
  // filled in needs a separate check.
  it.each([
    ['cpf', '529.982.247-25', true],
    ['cpf', '529.982.247-24', false],
    ['cpf', '111.111.111-11', false],
    ['cnpj', '11.222.333/0001-81', true],
    ['cnpj', '11.222.333/0001-80', false],
    ['date', '29/02/2024', true],
    ['date', '29/02/2023', false],
    ['numeric', '12a', false],
    ['email', "d'avila@mercado.example", true],
    ['email', 'ana@gmail', false],
    ['email', 'ana@gmail..com', false],
    ['cpf', '', true],
  ] as const)('%s accepts %j: %s', (name, value, valid) =>
    expect(FormValidators[name](new FormControl(value)) === null).toBe(valid),
  );

  // `test` finds a match anywhere in the text, so a pattern must itself mark start and end to
  // refuse extra characters.
  it.each([
    ['celular', '(11) 91234-5678', true],
    ['celular', '(11) 9 1234-5678', true],
    ['celular', '(01) 91234-5678', false],
    ['telefone', '(11)3333-4444', true],
    ['cpf', '529 982 247-25', false],
    ['emailCpfCnpj', "d'avila@mercado.example", true],
    ['emailCpfCnpj', 'Joao&Maria..Silva@Mercado.example', true],
    ['emailCpfCnpj', 'ana@gmail', false],
    ['cnpjCpf', '11.222.333/0001-81', true],
  ] as const)('the pattern %s accepts %j: %s', (name, value, valid) =>
    expect(new RegExp(ValidationPatterns[name]).test(value)).toBe(valid),
  );

  // The optional third value is the length passed to `semPais`. Punctuation is stripped from the
  // result before comparing, so these rows fix only the digits. The 0 before an area code goes,
  // but the one of 0800 stays.
  it.each<[string, string, number?]>([
    ['+55 92 98765-4321', '92987654321'],
    ['5592987654321', '92987654321'],
    ['+55 (092) 98765-4321', '92987654321'],
    ['0 92 98765 4321', '92987654321'],
    ['(55) 98765-43210', '559876543210'], // one digit too many after the area code 55, which must stay
    ['551133334444', '1133334444', 10],
    ['0800 770 1234', '08007701234'],
  ])('the telephone number %j without the country code is %j', (telefone, digitos, tamanho) =>
    expect(semPais(telefone, tamanho).replace(/\D/g, '')).toBe(digitos),
  );

  it('each error gets its text, in order', () => {
    const errors = { required: true, pattern: false, email: {} };
    const messages = { email: 'E-mail inválido', required: 'Campo obrigatório' };
    const pipe = new ValidationMessagesPipe();
    // `pattern: false` counts as no error, while the empty object of `email` does. The texts
    // follow the order of the errors, not of the messages.
    expect(pipe.transform(errors, messages)).toEqual(['Campo obrigatório', 'E-mail inválido']);
    expect(pipe.transform({ errors: { other: true } }, messages)).toEqual(['']);
    expect(pipe.transform(null, messages)).toEqual([]);
  });
});
