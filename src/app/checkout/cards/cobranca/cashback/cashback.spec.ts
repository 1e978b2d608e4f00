/*
 * Tests the rules for using cashback: which amounts are accepted, what is emitted, and how the
 * card reacts when balance, total or applied amount change from outside. Most tests drive the
 * desktop card; one uses a minimal component on the same base class to reach the modal. `abrir`
 * creates the card and returns helpers that act as the customer (`pressionar`, `usar`) or as the
 * parent (`mudar`). The parent doesn't react to emitted amounts by itself, so a test that needs a
 * new total has to set it.
 */
import { Component, inputBinding, outputBinding, signal, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CardCashbackDesktopComponent } from '@app/checkout/cards/cobranca/cashback/card-cashback-desktop.component';
import { CashbackBaseDirective } from '@app/checkout/cards/cobranca/cashback/cashback-base.directive';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';

/** Stands for the phone's cashback card, which has the field for the amount in a modal. */
@Component({
  template: `
    <button (click)="toggle()">{{ checkedCashback() ? 'ligado' : 'desligado' }}</button>
    @if (modal()) {
      <button (click)="fecharModal()">Fechar</button>
    }
  `,
})
class CardTelefoneComponent extends CashbackBaseDirective {}

interface Entradas {
  saldoCashback?: number;
  totalCompra?: number;
  cashbackAplicado?: number;
  valorMinimoCashback?: number;
  editable?: boolean;
}

describe('cashback', () => {
  // Creates the card with its inputs bound to one signal, so that `mudar` can change several
  // inputs together. An input that a test leaves out is bound to undefined; without
  // `cashbackAplicado`, the card therefore keeps track of the amount itself.
  const abrir = (
    inicio: Entradas,
    isDesktop = true,
    card: Type<CashbackBaseDirective> = CardCashbackDesktopComponent,
  ) => {
    // Has to come before the component is created, as providers can't be overridden after that.
    TestBed.overrideProvider(LayoutUtilsService, { useValue: { isDesktop: () => isDesktop } });
    const entradas = signal<Entradas>({ valorMinimoCashback: 0.01, editable: true, ...inicio });
    const emitidos: number[] = [];
    const nomes = ['saldoCashback', 'totalCompra', 'cashbackAplicado', 'valorMinimoCashback', 'editable'];
    const fixture = TestBed.createComponent(card, {
      bindings: [
        ...nomes.map((nome) => inputBinding(nome, () => entradas()[nome as keyof Entradas])),
        outputBinding<number>('alterarValorCashbackClick', (valor) => emitidos.push(valor)),
      ],
    });
    fixture.detectChanges();
    const tela: HTMLElement = fixture.nativeElement;

    // Merges into the earlier inputs, so a test names only what changes.
    const mudar = (novas: Entradas) => {
      entradas.update((antes) => ({ ...antes, ...novas }));
      fixture.detectChanges();
    };
    // Without a text, clicks the first label or button in the page, which is the switch.
    const pressionar = (texto?: string) => {
      const alvo = texto
        ? [...tela.querySelectorAll('button')].find(({ textContent }) => textContent?.trim() === texto)
        : tela.querySelector<HTMLElement>('label, button');
      alvo?.click();
      fixture.detectChanges();
    };
    const campo = () => tela.querySelector<HTMLInputElement>('form input');
    // Types an amount and confirms it. Throws if the field is closed, so that a test can't pass by
    // typing into nothing.
    const usar = (digitado: string) => {
      const input = campo();
      if (!input) throw new Error('The entry is closed');
      input.value = digitado;
      input.dispatchEvent(new Event('input'));
      pressionar('Ativar');
    };
    // Undefined when no error shows. Amounts are formatted with no-break spaces, which become
    // plain ones here.
    const mensagem = () =>
      tela.querySelector('.messages-container.error')?.textContent?.replaceAll('\u00a0', ' ').trim();
    return { fixture, tela, emitidos, mudar, pressionar, campo, usar, mensagem };
  };

  const acimaDoSaldo = 'O cashback deve ser menor ou igual ao valor disponível.';
  const acimaDaCompra = 'O cashback deve ser menor ou igual ao valor da compra.';

  // The upper bound is the lower of the balance and the total before cashback. A balance of 200
  // and a total of 100 give 100, so 100.01 exceeds the purchase. An unknown total counts as 0, so
  // any amount is too much. In the last case 70 + 30 in use = 100, the bound is the balance of 30,
  // and 45 exceeds that.
  it.each<[string, Entradas, string, number | string]>([
    ['the whole balance', { saldoCashback: 30, totalCompra: 100 }, '30', 30],
    ['more than the balance', { saldoCashback: 30, totalCompra: 100 }, '40', acimaDoSaldo],
    ['more than the purchase', { saldoCashback: 200, totalCompra: 100 }, '100,01', acimaDaCompra],
    ['before the total is known', { saldoCashback: 30 }, '20', acimaDaCompra],
    [
      'less than the minimum',
      { saldoCashback: 30, totalCompra: 100, valorMinimoCashback: 1 },
      '0,50',
      'Valor mínimo de R$ 1,00.',
    ],
    ['nothing', { saldoCashback: 30, totalCompra: 100 }, '', 'Por favor, informe um valor.'],
    [
      'more than the balance, part of which is in use',
      { saldoCashback: 30, totalCompra: 70, cashbackAplicado: 30 },
      '45',
      acimaDoSaldo,
    ],
  ])('bounds the amount: %s', (_, entradas, digitado, resultado) => {
    const { pressionar, usar, emitidos, mensagem } = abrir(entradas);
    // With an amount in use, the switch would turn cashback off; "Editar" opens the field instead.
    pressionar(entradas.cashbackAplicado ? 'Editar' : undefined);
    usar(digitado);
    // A result is either a message or an emitted amount. The next line makes sure that a refused
    // amount isn't emitted as well.
    expect(mensagem() ?? emitidos[0]).toBe(resultado);
    expect(emitidos).toHaveLength(typeof resultado === 'number' ? 1 : 0);
  });

  // The total changes before the customer types, and the bound has to follow: 80 fits into 90, but
  // not into 50. The last element is the total at the start, 100 if left out.
  it.each<[string, boolean, Entradas, number[], number?]>([
    ['a new total on a phone', false, { totalCompra: 50 }, []],
    ['the first total on a wide screen', true, { totalCompra: 90 }, [80], 0],
    ['a new total on a wide screen', true, { totalCompra: 50 }, []],
  ])('follows the purchase: %s', (_, isDesktop, novas, esperados, totalCompra = 100) => {
    const { pressionar, usar, mudar, emitidos } = abrir({ saldoCashback: 200, totalCompra }, isDesktop);
    mudar(novas);
    pressionar();
    usar('80');
    expect(emitidos).toEqual(esperados);
  });

  // Using 30 lowers the total from 100 to 70. The card adds the 30 back, so the purchase still
  // counts as 100 and the bound stays at the balance: 45 is refused, 25 replaces the 30.
  it('keeps its bound when the total falls by the amount in use', () => {
    const { pressionar, usar, mudar, emitidos, mensagem } = abrir({ saldoCashback: 30, totalCompra: 100 }, false);
    pressionar();
    usar('30');
    mudar({ totalCompra: 70 });
    pressionar('Editar');
    usar('45');
    expect(mensagem()).toBe(acimaDoSaldo);
    usar('25');
    expect(emitidos).toEqual([30, 25]);
  });

  // An applied amount from the parent overrides what the card holds, including 0, which removes
  // it. At the end, 75 + 25 = 100, so the whole balance of 30 can be used.
  it('shows what the purchase is lowered by, and lets more be used once other discounts have gone', () => {
    const inicio = { saldoCashback: 30, totalCompra: 75, cashbackAplicado: 25 };
    const { tela, mudar, pressionar, usar, emitidos } = abrir(inicio);
    expect(tela.textContent).toContain('25,00 aplicado');
    mudar({ cashbackAplicado: 10, totalCompra: 0 });
    expect(tela.textContent).toContain('10,00 aplicado');
    mudar({ cashbackAplicado: 0 });
    expect(tela.textContent).not.toContain('aplicado');
    mudar(inicio);
    pressionar('Editar');
    usar('30');
    expect(emitidos).toEqual([30]);
  });

  it('remembers the amount while switched off', () => {
    const { pressionar, usar, emitidos, campo, tela, mensagem } = abrir({ saldoCashback: 30, totalCompra: 100 });
    pressionar();
    // The field opens with 0, which is below the minimum, but the customer hasn't entered anything
    // yet, so no error may show.
    expect(mensagem()).toBeUndefined();
    usar('20');
    pressionar();
    expect(tela.textContent).not.toContain('aplicado');
    pressionar();
    // Switching off emits 0. Switching on again emits the remembered 20 without asking, and the
    // field stays closed.
    expect(emitidos).toEqual([20, 0, 20]);
    expect(campo()).toBeNull();
    expect(tela.textContent).toContain('20,00 aplicado');
  });

  it('asks again when the remembered amount no longer fits', async () => {
    const { fixture, pressionar, usar, mudar, emitidos, campo, mensagem, tela } = abrir({
      saldoCashback: 30,
      totalCompra: 100,
    });
    pressionar();
    usar('20');
    pressionar();
    // With cashback off, nothing is added to the total, so the bound is now 10 and the remembered
    // 20 is refused. It stays in the field with its message, but isn't in use.
    mudar({ totalCompra: 10 });
    pressionar();
    // Lets pending updates reach the page before the field is read.
    await fixture.whenStable();
    expect([campo()?.value, mensagem()]).toEqual(['R$ 20,00', acimaDaCompra]);
    expect(tela.textContent).not.toContain('aplicado');
    usar('10');
    expect(emitidos).toEqual([20, 0, 10]);
  });

  // `toggle` returns early in both cases, so there is neither an event nor a field.
  it.each<[string, Entradas]>([
    ['without a balance', { saldoCashback: 0, totalCompra: 100 }],
    ['where nothing may be changed', { saldoCashback: 30, totalCompra: 100, editable: false }],
  ])('stays off %s', (_, entradas) => {
    const { pressionar, emitidos, campo } = abrir(entradas);
    pressionar();
    expect([emitidos, campo()]).toEqual([[], null]);
  });

  // Closing the modal with cashback on and no amount runs the switch again, which emits 0. The
  // remaining text also shows that the modal's button is gone.
  it('switches off again when its modal is closed without an amount', () => {
    const { pressionar, emitidos, tela } = abrir({ saldoCashback: 30, totalCompra: 100 }, false, CardTelefoneComponent);
    pressionar();
    expect(tela.textContent).toContain('Fechar');
    pressionar('Fechar');
    expect(emitidos).toEqual([0]);
    expect(tela.textContent?.trim()).toBe('desligado');
  });
});
