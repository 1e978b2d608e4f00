/*
 * Tests the payment card and the modal that asks about change for cash. The card's tests replace
 * the modal service with a mock and check texts, buttons and events. The modal's tests use the
 * real services and a real target element in the document, because they are about the interplay of
 * opening, answering, closing and replacing a modal. In both groups, a local `abrir` sets up the
 * scene and returns what the test needs.
 */
import { ApplicationRef, Component, inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CardPagamentoComponent } from '@app/checkout/cards/pagamento/card-pagamento.component';
import { ModalTrocoService } from '@app/checkout/cards/pagamento/modal-troco.service';
import { IsApp } from '@app/core/environment/tokens';
import { ModalService } from '@app/core/overlays/modal.service';
import { espero } from '@app/testing/espero';
import { texto } from '@app/testing/texto';

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [{ provide: IsApp, useValue: false }] });
});

describe('payment card', () => {
  // Shared by the tests of this group. Only one of them presses the button for change, which is
  // why it can expect exactly one call.
  const selecionarTroco = vi.fn();
  // Three installments of 30, within the six that are free of interest.
  const cartao = {
    valor: 90,
    juros: 0,
    parcelas: 3,
    cc_number: '************1111',
    forma_pagamento: { id: 7, descricao: 'Crédito', logo: '', pagamento: 'Pre', parcelas_sem_juros: 6, juros: 1.99 },
  };
  // The message contains markup; the card is expected to show its text without the tags.
  const dinheiro = {
    valor: 90,
    parcelas: 1,
    forma_pagamento: { id: 1, descricao: 'Dinheiro', logo: '', pagamento: 'Pos', mensagem: '<b>Na entrega</b>' },
  };
  // Changes fields of the payment method and keeps the rest of the card payment.
  const comForma = (mudanca: object) => ({ ...cartao, forma_pagamento: { ...cartao.forma_pagamento, ...mudanca } });

  // Returns rows and buttons as they are after the first rendering; they aren't read again after
  // clicks.
  const abrir = (pagamentos: object[], editable = true, totalCompra = 90) => {
    TestBed.overrideProvider(ModalTrocoService, { useValue: { selecionarTroco } });
    const eventos: unknown[] = [];
    const entradas = { pagamentos, editable, totalCompra, valorTroco: 100 };
    const fixture = TestBed.createComponent(CardPagamentoComponent, {
      bindings: [
        ...Object.entries(entradas).map(([nome, valor]) => inputBinding(nome, signal(valor))),
        outputBinding('alterarPagamentoClick', (valor) => eventos.push(valor)),
        outputBinding('alterarParcelasClick', (valor) => eventos.push(valor)),
      ],
    });
    fixture.detectChanges();
    const tela: HTMLElement = fixture.nativeElement;
    return {
      tela,
      eventos,
      linhas: [...tela.querySelectorAll('p, .nota')].map(texto),
      botoes: [...tela.querySelectorAll('button')],
    };
  };

  // Three installments are free of interest up to a limit of six, but bear interest with a limit
  // of two. A digital wallet shows no installments, although the payment still has three.
  it.each<[string, object, string[]]>([
    ['a card', cartao, ['Crédito **** 1111', 'Número de parcelas 3x de R$ 30,00 sem juros']],
    [
      'a card with interest',
      comForma({ parcelas_sem_juros: 2 }),
      ['Crédito **** 1111', 'Número de parcelas 3x de R$ 30,00 com juros de 1.99% a.m.'],
    ],
    ['a digital wallet', comForma({ carteira_digital: true }), ['Crédito **** 1111']],
    ['cash', dinheiro, ['Dinheiro R$ 90,00']],
  ])('only shows how a finished purchase was paid: %s', (_, pagamento, esperadas) => {
    const { linhas, botoes } = abrir([pagamento], false);
    expect(linhas).toEqual(esperadas);
    expect(botoes).toEqual([]);
  });

  // Clicks the buttons in page order: the card's method, its three installments, then the method
  // of the cash payment. The button for change emits nothing and calls the service with the total
  // and the earlier answer.
  it('lets method, installments and change be changed', () => {
    const { linhas, botoes, eventos } = abrir([cartao, dinheiro]);
    expect(linhas.slice(2)).toEqual(['Dinheiro R$ 90,00', 'Troco para R$ 100,00', 'Na entrega']);
    // The first two rows belong to the card and are covered by the test above.
    botoes.forEach((botao) => botao.click());
    expect(eventos).toEqual([cartao, 3, dinheiro]);
    expect(selecionarTroco).toHaveBeenCalledExactlyOnceWith(90, 100);
  });

  // The button shows in each case, but works only when the card is editable and there is something
  // to pay. It is clicked once and the header once, hence two events for each expected request.
  it.each<[string, boolean, number, number]>([
    ['asks for a method', true, 90, 1],
    ['asks for none with nothing to pay', true, 0, 0],
    ['asks for none where nothing can be changed', false, 90, 0],
  ])('%s', (_, editable, totalCompra, vezes) => {
    const { tela, botoes, eventos } = abrir([], editable, totalCompra);
    expect(botoes.map(texto)).toEqual(['Escolher uma forma de pagamento']);
    botoes[0]?.click();
    tela.querySelector<HTMLElement>('.header')?.click();
    expect(eventos).toHaveLength(vezes * 2);
  });
});

describe('change for cash', () => {
  // Any other modal content, used to push the question about change out.
  @Component({ template: 'Outra pergunta' })
  class OutraPerguntaComponent {}

  // The modals are looked up inside this element. It is attached anew for each test and removed
  // afterwards, so no modal is left in the document.
  const target = document.createElement('div');
  target.id = 'component-injector-target';
  beforeEach(() => document.body.append(target));
  afterEach(() => target.remove());

  const abrir = async (total: number, troco?: number) => {
    const app = TestBed.inject(ApplicationRef);
    const modalService = TestBed.inject(ModalService);
    const service = TestBed.inject(ModalTrocoService);
    const valores: number[] = [];
    // Subscribes before the modal opens, because the service's subject doesn't replay earlier
    // values.
    service.valorTrocoEventEmitter.subscribe((valor) => valores.push(valor));
    service.selecionarTroco(total, troco);
    await app.whenStable();

    // Looks the modal up on each call, so it gives null once the modal has gone. The field below
    // is taken only once, right after opening.
    const modal = () => target.querySelector<HTMLElement>('qor-modal-troco');
    const campo = modal()?.querySelector('input');
    const pressionar = async (nome: string) => {
      const botoes = [...target.querySelectorAll('button')];
      botoes.find((botao) => texto(botao) === nome)?.click();
      await app.whenStable();
    };
    return {
      modalService,
      valores,
      campo,
      pressionar,
      // Gives an empty text when there is no error or no modal.
      mensagem: () => texto(modal()?.querySelector('.messages-container.error') ?? document.createElement('p')),
      digitar: (valor: string) => {
        if (!campo) throw new Error('The modal is closed');
        campo.value = valor;
        campo.dispatchEvent(new Event('input'));
      },
      fechado: () => espero(() => expect(modal()).toBeNull()),
    };
  };

  // One cent less than the total is refused: nothing is emitted and the modal stays open. The
  // field starts at 0 because there is no earlier answer.
  it('refuses less than the total', async () => {
    const { campo, digitar, pressionar, mensagem, valores, modalService } = await abrir(87.3);
    expect(campo?.value).toBe('R$ 0,00');
    digitar('87,29');
    await pressionar('Confirmar');
    expect(mensagem()).toBe('Valor do troco tem que ser maior que o da compra.');
    expect([valores, modalService.isOpened()]).toEqual([[], true]);
  });

  // Only "Confirmar" uses the typed amount. "Não quero troco" answers with the total, whatever is
  // typed. Closing answers with the total only if no earlier answer covers it: 100 covers 87.30,
  // and 87.29 covers 87.294, which rounds to 87.29. The total with noise, 29.1 * 3, is rounded
  // before it is compared, so 87,30 is accepted.
  it.each<[string, number, number | undefined, string, string, number[]]>([
    ['the exact amount', 87.3, undefined, '87,30', 'Confirmar', [87.3]],
    ['the exact amount of a total with noise', 29.1 * 3, undefined, '87,30', 'Confirmar', [87.3]],
    ['more', 87.3, undefined, '100', 'Confirmar', [100]],
    ['no change wanted', 87.3, 100, '120', 'Não quero troco', [87.3]],
    ['closed before an answer', 87.3, undefined, '100', 'Fechar', [87.3]],
    ['closed with an earlier answer', 87.3, 100, '120', 'Fechar', []],
    ['closed with the exact amount of a total with tenths of a cent', 87.294, 87.29, '100', 'Fechar', []],
  ])('answers once: %s', async (_, total, troco, digitado, botao, esperados) => {
    const { digitar, pressionar, fechado, valores } = await abrir(total, troco);
    digitar(digitado);
    await pressionar(botao);
    // Waits until the modal has gone, so that an extra answer given on closing would be noticed.
    await fechado();
    expect(valores).toEqual(esperados);
  });

  // Opening the second modal destroys the first, which then answers with the exact total. The
  // service sees that its modal is already destroyed and doesn't clear the current one, so a modal
  // is still open.
  it('makes room for another modal, and leaves that alone', async () => {
    const { modalService, valores, pressionar } = await abrir(87.3);
    modalService.openModal(OutraPerguntaComponent);
    const fechou = vi.fn();
    modalService.closeClick.subscribe(fechou);
    await TestBed.inject(ApplicationRef).whenStable();
    expect([valores, modalService.isOpened()]).toEqual([[87.3], true]);
    // Closes the second modal, which shows that it still works and reports its closing once.
    await pressionar('Fechar');
    expect(fechou).toHaveBeenCalledOnce();
  });
});
