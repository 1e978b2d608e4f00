/*
 * Tests the billing card through its rendered text, its buttons and its outputs. Each test passes
 * only the inputs it cares about to `abrir`, which creates the card and returns helpers to read
 * rows, press buttons and inspect the recorded events. The cost tests compare the complete list of
 * rows, so a row that appears unexpectedly fails them as much as a wrong amount does.
 */
import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CardDetalhesCobrancaComponent } from '@app/checkout/cards/cobranca/card-detalhes-cobranca.component';
import { IsApp } from '@app/core/environment/tokens';
import { type Desconto } from '@app/core/models/desconto';

describe('billing card', () => {
  // Binds only the given inputs, so the others keep the defaults of the component. An input given
  // as undefined is bound, though, and that can differ: the delivery fee reads "a calcular" when
  // bound to undefined, but "Grátis" when left out. The click outputs record their own name, the
  // cashback output records its amount.
  const abrir = (entradas: Record<string, unknown>) => {
    TestBed.configureTestingModule({ providers: [{ provide: IsApp, useValue: false }] });
    const eventos: unknown[] = [];
    const fixture = TestBed.createComponent(CardDetalhesCobrancaComponent, {
      bindings: [
        ...Object.entries(entradas).map(([nome, valor]) => inputBinding(nome, signal(valor))),
        ...['irParaPagamento', 'continuarComprando', 'novaCompra'].map((nome) =>
          outputBinding(nome, () => eventos.push(nome)),
        ),
        outputBinding('changedValorUtilizadoCashback', (valor) => eventos.push(valor)),
      ],
    });
    fixture.detectChanges();
    const tela: HTMLElement = fixture.nativeElement;
    // `\s` also matches no-break spaces, so the expected texts can use plain spaces in amounts.
    const texto = (elemento: Element) => (elemento.textContent ?? '').replace(/\s+/g, ' ').trim();
    // Queries again on each call, so it shows the state after a click. The total comes last,
    // wherever it is in the page.
    const linhas = () => [
      ...[...tela.querySelectorAll('dl > div')].map((linha) => [...linha.children].map(texto).join(': ')),
      ...[...tela.querySelectorAll('.total')].map(texto),
    ];
    // Ignores a button that isn't there. The test of the next steps relies on this.
    const pressionar = (botao: string) => {
      [...tela.querySelectorAll('button')].find((um) => texto(um) === botao)?.click();
      fixture.detectChanges();
    };
    return { tela, eventos, linhas, pressionar };
  };

  const descontos: Desconto[] = [
    { motivo: 1, valor: 5 },
    { motivo: 6, valor: 3 },
    { motivo: 4, valor: 10 },
    { motivo: 5, valor: 2 },
    { motivo: 4, valor: 7 },
  ];

  // In the second case the subtotal is 100 + 4.90 + 10 = 114.90, and 114.90 - 20 = 94.90. Reasons
  // 1 and 6 share a row, 5 + 3 = 8; the cashback row shows the 10 of the first entry with reason
  // 4. In the third case 100 + 2 - 3.50 = 98.50, and discounts of 120 stop the total at zero.
  it.each<[string, Record<string, unknown>, string[]]>([
    [
      'nothing chosen yet',
      { valorCompra: 100, taxaEntrega: undefined, taxaServico: { valor_taxa: null }, descontos: [] },
      ['Compra: R$ 100,00', 'Taxa de Frete: a calcular', 'Subtotal: R$ 100,00', 'Total R$ 100,00'],
    ],
    [
      'fees, and discounts by reason',
      {
        valorCompra: 100,
        taxaEntrega: 10,
        taxaEntregaAnterior: 15,
        taxaServico: { valor_taxa: 4.9 },
        valorDescontos: 20,
        descontos,
      },
      [
        'Compra: R$ 100,00',
        'Taxa de Serviço: R$ 4,90',
        'Taxa de Frete: R$ 15,00 R$ 10,00',
        'Subtotal: R$ 114,90',
        'Descontos: - R$ 8,00',
        'Saldo Cashback: - R$ 10,00',
        'Desconto por Fidelidade: - R$ 2,00',
        'Total R$ 94,90',
      ],
    ],
    [
      'free of fees, changed after the order, with more discounts than it costs',
      {
        valorCompra: 100,
        taxaServico: { valor_taxa: 0, mensagem: '' },
        valorAcrescimos: 2,
        valorAlteracoes: -3.5,
        valorDescontos: 120,
      },
      [
        'Compra: R$ 100,00',
        'Taxa de Serviço: Grátis',
        'Taxa de Frete: Grátis',
        'Acréscimos: R$ 2,00',
        'Alterações: - R$ 3,50',
        'Subtotal: R$ 98,50',
        'Total R$ 0,00',
      ],
    ],
  ])('shows what a purchase costs: %s', (_, entradas, esperadas) => {
    expect(abrir(entradas).linhas()).toEqual(esperadas);
  });

  // Row 1 is the service fee, after the purchase itself. The "?" button is part of the row's
  // label, and the explanation becomes a third child of the row while it is open.
  it('explains the service fee on request', () => {
    const { linhas, pressionar } = abrir({ taxaServico: { valor_taxa: 4.9, mensagem: 'Pela separação.' } });
    pressionar('?');
    expect(linhas()[1]).toBe('Taxa de Serviço ?: R$ 4,90: Pela separação.');
    pressionar('?');
    expect(linhas()[1]).toBe('Taxa de Serviço ?: R$ 4,90');
  });

  const produtos = [
    {
      descricao: 'Queijo',
      imagem: '',
      preco_venda: 9,
      preco_base: 18,
      unidade_sigla: 'KG',
      quantidade_vendida: 2,
      quantidade_unidade_diferente: 0.5,
    },
    {
      descricao: 'Sabão',
      imagem: '',
      preco_venda: 3,
      preco_base: 3,
      unidade_sigla: 'UN',
      quantidade_vendida: 3,
      quantidade_unidade_diferente: 0,
    },
  ];

  it.each<[string, Record<string, unknown>, string[]]>([
    ['a purchase to pay', { isDesktop: true, showContinuarComprando: true }, ['irParaPagamento', 'continuarComprando']],
    ['one that can not be paid now', { isDesktop: true, disablePagamentoButton: true }, []],
    ['a finished one', { isDesktop: true, showCashback: false, produtos }, ['novaCompra']],
    ['a phone', { showContinuarComprando: true, produtos }, []],
    ['one that loads', { isDesktop: true, isLoading: true }, []],
  ])('offers what comes next: %s', (_, entradas, esperados) => {
    // Presses each button that might be there, so the events tell which ones are offered and
    // enabled.
    const { eventos, pressionar } = abrir(entradas);
    for (const botao of ['Concluir compra', 'Continuar comprando', 'Fazer uma nova compra']) pressionar(botao);
    expect(eventos).toEqual(esperados);
  });

  // 0.5 of a KG product reads as 500g, with an "x" after the count. A product sold by UN has no
  // "x".
  it('lists the products of a finished purchase in their units', () => {
    const { tela } = abrir({ isDesktop: true, showCashback: false, produtos });
    const quantidades = [...tela.querySelectorAll('li p:last-child')].map(({ textContent }) => textContent?.trim());
    expect(quantidades.map((uma) => uma?.replace(/\s+/g, ' '))).toEqual(['2 x 500g', '3 un']);
  });

  it('hands on the cashback that the customer wants to use', () => {
    const { tela, eventos, pressionar } = abrir({
      isDesktop: true,
      editable: true,
      saldoCashback: 30,
      totalCompra: 100,
    });
    tela.querySelector('label')?.click();
    // Renders the form that the switch has opened; before this, there is no input to find.
    TestBed.tick();
    const campo = tela.querySelector<HTMLInputElement>('form input');
    if (campo) campo.value = '12,5';
    campo?.dispatchEvent(new Event('input'));
    pressionar('Ativar');
    expect(eventos).toEqual([12.5]);
  });
});
