/*
 * Dispatches made-up clicks on a small page and checks which of them reach `<body>`. The listeners
 * under test sit on `document` in the capture phase, so a click that they stop never gets into
 * `ouvidos`. `apertar` sets the `detail`, place and time of a click, which tell a double press
 * from two single ones. The listeners are added once and remember the last press across tests, so
 * `beforeEach` moves the clock on by 10 s and resets the address.
 */
import { ignoreDoublePresses } from '@app/core/navigation/double-press';

const ouvidos: string[] = [];
let agora = 0;
const apertar = (id: string, toque: PointerEventInit, depois = 0) => {
  const click = new PointerEvent('click', { bubbles: true, ...toque });
  agora += depois;
  // `timeStamp` is read-only, so an own property must hide it.
  document.getElementById(id)?.dispatchEvent(Object.defineProperty(click, 'timeStamp', { value: agora }));
};

beforeAll(ignoreDoublePresses);
beforeEach(() => {
  ouvidos.length = 0;
  agora += 10_000;
  history.replaceState(null, '', '/menu');
  document.body.innerHTML = `
    <ion-app class="ion-page">
      <ion-router-outlet><div><button id="comprar"></button><button id="mais"></button></div></ion-router-outlet>
      <nav><button id="carrinho"></button></nav>
    </ion-app>
    <div role="dialog"><button id="sim"></button></div>`;
  document.body.onclick = ({ target }) => ouvidos.push((target as Element).id);
});

it('the second press of a double press does not reach a button that the first one has uncovered', () => {
  apertar('sim', { detail: 1 });
  apertar('comprar', { detail: 2 });
  expect(ouvidos).toEqual(['sim']);
  // A quick press on a different button of the same page isn't ignored.
  apertar('comprar', { detail: 1, pointerType: 'mouse' });
  apertar('mais', { detail: 2 });
  expect(ouvidos).toEqual(['sim', 'comprar', 'mais']);
});

it.each([
  { agora: 'Excluir', ouvidas: 1 },
  { agora: 'Aumentar', ouvidas: 2 }, // the same button, rendered again
])('a button that was replaced by "$agora" hears $ouvidas of two quick presses', ({ agora: nome, ouvidas }) => {
  const botao = document.getElementById('mais') ?? expect.fail('no button');
  botao.ariaLabel = 'Aumentar';
  apertar('mais', { detail: 1, pointerType: 'mouse' });
  botao.outerHTML = `<button id="mais" aria-label="${nome}"></button>`;
  // The first button has left the document. "Excluir" differs from its name, so this press is
  // ignored; "Aumentar" matches on a new element, so it is heard.
  apertar('mais', { detail: 2, pointerType: 'mouse' });
  expect(ouvidos).toHaveLength(ouvidas);
  apertar('mais', { detail: 1, pointerType: 'mouse' });
  expect(ouvidos).toHaveLength(ouvidas + 1);
});

it('a button that moves up to where another was removed hears the third of three quick presses, not the second', () => {
  const [comprar, mais] = ['comprar', 'mais'].map((id) => document.getElementById(id) ?? expect.fail('no button'));
  // With equal names, only one sign is left that `mais` isn't `comprar` rendered again: it was
  // already there at the first press.
  for (const botao of [comprar, mais]) if (botao) botao.ariaLabel = 'Remover';
  apertar('comprar', { detail: 1, pointerType: 'mouse' });
  comprar?.remove();
  apertar('mais', { detail: 2, pointerType: 'mouse' });
  expect(ouvidos).toEqual(['comprar']);
  // The ignored press counts as the last one, and its button is still in place, so this one is
  // heard.
  apertar('mais', { detail: 3, pointerType: 'mouse' });
  expect(ouvidos).toEqual(['comprar', 'mais']);
});

it('a tab that has opened its page is not pressed again by the same double press', () => {
  apertar('carrinho', { detail: 1, pointerType: 'mouse' });
  history.replaceState(null, '', '/carrinho');
  // The tabs lie outside of the pages, so the address is compared: "/menu" at the first press,
  // "/carrinho" now.
  apertar('carrinho', { detail: 2 });
  expect(ouvidos).toEqual(['carrinho']);
  apertar('carrinho', { detail: 1, pointerType: 'mouse' });
  expect(ouvidos).toEqual(['carrinho', 'carrinho']);
});

it.each([
  ['a quick tap at the same place is ignored', {}, 300, false],
  ['a later one is not', {}, 600, true],
  ['nor one elsewhere', { clientY: 300 }, 300, true],
  ["nor a mouse's", { pointerType: 'mouse' }, 300, true],
  ['nor a press by keyboard', { detail: 0, clientX: 0, clientY: 0 }, 300, true],
])('on phones that report every tap as a single one: %s', (_, outro, depois, chega) => {
  const toque = { detail: 1, pointerType: 'touch', clientX: 100, clientY: 200 };
  apertar('comprar', toque);
  // A double tap, 8 pixels and 150 ms apart, but heard because page and button are still there.
  // The next tap is compared with this one.
  apertar('mais', { ...toque, clientX: 108 }, 150);
  apertar('sim', { ...toque, ...outro }, depois);
  expect(ouvidos).toEqual(['comprar', 'mais', ...(chega ? ['sim'] : [])]);
});

it('the second press neither counts in the next step of a form nor moves the focus', () => {
  const formulario = document.createElement('form');
  document.querySelector('ion-router-outlet > div')?.append(formulario);
  formulario.dataset['step'] = '1';
  apertar('comprar', { detail: 1, pointerType: 'mouse' });
  formulario.dataset['step'] = '2';
  // Not recorded as the last press, so the click after it is still compared with step 1. It must
  // be cancelable, or `defaultPrevented` would stay false.
  const descida = new MouseEvent('mousedown', { bubbles: true, cancelable: true, detail: 2 });
  document.getElementById('comprar')?.dispatchEvent(descida);
  apertar('comprar', { detail: 2 });
  expect([ouvidos, descida.defaultPrevented]).toEqual([['comprar'], true]);
});
