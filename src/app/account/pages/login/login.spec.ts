/*
 * Opens pages by their URL against a test store, types into fields found by their label, and
 * checks the text left in a field, the page reached or the requests sent. Each test calls
 * `abrirLoja` before it opens a page. Two local helpers, `depois` and `teclar`, bypass `digitar`
 * and dispatch the DOM events themselves, because those tests look at the field after a single
 * edit or key. The tests of sending wait for the next page before they look at the requests.
 */
import { firstValueFrom } from 'rxjs';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { colar } from '@app/testing/conta';
import { abrirLoja, abrirPagina, ANA, apertar, digitar, get, naPagina, pausa, vejo } from '@app/testing/visit';

it('a digit corrected in the middle of a document stays in its place', async () => {
  await abrirLoja();
  const campo = await digitar(await abrirPagina('/login'), 'Email', '52998224725');
  // Puts the text and the caret where an edit in the browser would leave them, fires the given
  // events in order, and returns what the page's handlers made of the text.
  const depois = (value: string, lugar: number, ...eventos: string[]) => {
    campo.value = value;
    campo.setSelectionRange(lugar, lugar);
    for (const evento of eventos) campo.dispatchEvent(new Event(evento, { bubbles: true }));
    return campo.value;
  };
  // Deleting the 9 after the first dot of 529.982.247-25 leaves ten digits and the caret at 4.
  // Grouping them afresh would give 529.822.472-5, and the replacement digit would then land in
  // the wrong group.
  expect(depois('529.82.247-25', 4, 'input', 'keyup')).toBe('529.82.247-25');
  // Typing a 1 at that place moves the caret to 5 and completes eleven digits again, so the text
  // must also survive the `change` event.
  expect(depois('529.182.247-25', 5, 'input', 'keyup', 'change')).toBe('529.182.247-25');
});

// The texts of a row go into the same field one after another. Punctuation and blanks must vanish
// from a document, but the hyphen in the e-mail of the last row must stay, even though a CPF stood
// in the field before.
it.each([
  { como: 'typed', textos: ['52998224725'], usuario: '52998224725' },
  { como: 'pasted with punctuation', textos: ['529.982.247-25'], usuario: '52998224725' },
  { como: 'pasted with blanks', textos: ['529 982 247 25 '], usuario: '52998224725' },
  { como: 'a pasted CNPJ', textos: ['11.222.333/0001-81'], usuario: '11222333000181' },
  {
    como: 'an e-mail over a CPF',
    textos: ['52998224725', 'ana-maria@loja.example '],
    usuario: 'ana-maria@loja.example',
  },
])('the user name is sent as the store knows it: $como', async ({ textos, usuario }) => {
  const { loja, enviados } = await abrirLoja();
  // Gives the account the hyphenated address with which the last row logs in.
  loja.mundo.conta.cadastro(ANA).cliente.email = 'ana-maria@loja.example';
  const pagina = await abrirPagina('/login?redirectTo=%2Fofertas');
  for (const texto of textos) await digitar(pagina, 'Email', texto);
  await digitar(pagina, 'Senha', 'segredo1');
  await apertar(pagina, 'Entrar');
  await naPagina('/ofertas');
  // `toMatchObject` also compares the length of an array, so this fails if `/logar` was called
  // twice.
  expect(enviados('/logar')).toMatchObject([{ usuario }]);
});

/** Presses one key after another. "<" is the backspace key. Returns what the field shows after each key. */
const teclar = (campo: HTMLInputElement, teclas: string) =>
  [...teclas].map((tecla) => {
    // Works on the text shown, not on the keys pressed so far, so a backspace may remove a
    // punctuation mark that the page has added.
    campo.value = tecla === '<' ? campo.value.slice(0, -1) : campo.value + tecla;
    // A form control takes over the text on `input`, and a handler bound to `keyup` runs after
    // that, so the order matters.
    for (const evento of ['input', 'keyup']) campo.dispatchEvent(new Event(evento, { bubbles: true }));
    return campo.value;
  });

// While the field holds only digits it may show them with added punctuation. The first character
// that can't belong to a number must bring back the text as typed, including a hyphen or dot of
// the customer's own.
it.each([
  ['/login', 'Email', '1990-joao@loja.example'],
  ['/login', 'Email', '123.4.joao@loja.example'],
  ['/login', 'Email', '1991<0joao@loja.example'],
  ['/login', 'Email', '10051990-joao@loja.example'],
  ['/clientes/redefinirSenha', 'E-mail ou telefone', '1990-joao@loja.example'],
  ['/clientes/redefinirSenha', 'E-mail ou telefone', '11987654joao@loja.example'],
])('%s, "%s": an e-mail that begins like a number keeps what was typed: %s', async (url, nome, teclas) => {
  await abrirLoja();
  const campo = await digitar(await abrirPagina(url), nome, '');
  // The pattern removes each "<" together with the key before it: "1991<0joao" becomes "1990joao".
  expect(teclar(campo, teclas).at(-1)).toBe(teclas.replace(/.</g, ''));
});

it('punctuation is added to a CPF or CNPJ while it is typed, with or without its own', async () => {
  await abrirLoja();
  const campo = await digitar(await abrirPagina('/login'), 'Email', '');
  // `slice(2)` skips the first two keys. "529.982.247" appears twice, because the typed hyphen
  // doesn't show until the digit after it arrives.
  expect(teclar(campo, '529982247-25').slice(2)).toEqual([
    ...['529', '529.9', '529.98', '529.982', '529.982.2', '529.982.24', '529.982.247'],
    ...['529.982.247', '529.982.247-2', '529.982.247-25'],
  ]);
  // Fourteen backspaces empty the fourteen characters of "529.982.247-25". The twelve digits that
  // follow are too many for a CPF, so they are grouped as a CNPJ.
  expect(teclar(campo, '<'.repeat(14) + '112223330001').at(-1)).toBe('11.222.333/0001');
});

// Each row holds the button, the page, the address whose requests are counted, and the steps up to
// the point where the button can send the login. By telephone, a code has to be requested and
// pasted first.
it.each<[string, string, string, (pagina: HTMLElement) => Promise<unknown>]>([
  [
    'Entrar',
    '/login',
    '/logar',
    async (pagina) => {
      await digitar(pagina, 'Email', 'ana@mercado-demo.example');
      await digitar(pagina, 'Senha', 'segredo1');
    },
  ],
  [
    'Validar',
    '/validar-telefone/login',
    '/validar_pin_para_login',
    async (pagina) => {
      await digitar(pagina, 'CPF', '52998224725');
      await digitar(pagina, 'Número de Celular', '11987651001');
      await apertar(pagina, 'Confirmar');
      await vejo('Reenviar código');
      await colar(pagina, '123456');
    },
  ],
])(
  '"%s" pressed again after the login, before the next page opens, sends no second login',
  async (botao, url, endereco, preencher) => {
    const { feitos } = await abrirLoja();
    const pagina = await abrirPagina(`${url}?redirectTo=%2Fofertas`);
    await preencher(pagina);
    // Subscribes before the press, because a later subscription could miss the event and wait
    // forever.
    const respondido = firstValueFrom(get(ClienteFacade).entrou$);
    await apertar(pagina, botao);
    await respondido;
    // Press the button again. `apertar` can't do this, because the button may be disabled by now.
    [...pagina.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === botao)?.click();
    await naPagina('/ofertas');
    // Gives a second request time to appear before the requests are counted.
    await pausa(50);
    expect(feitos(endereco)).toHaveLength(1);
  },
);

it('after the customer has left the login page, a late answer opens no page, and the password is forgotten', async () => {
  const { loja } = await abrirLoja();
  await abrirPagina('/ofertas');
  const pagina = await abrirPagina('/login?redirectTo=%2Ffavoritos');
  await digitar(pagina, 'Email', 'ana@mercado-demo.example');
  // Keeps the input element itself, so that its value can still be read when another page is open.
  // Its `isConnected` at the end shows that the field was emptied, not just removed.
  const senha = await digitar(pagina, 'Senha', 'segredo1');
  // Holds back the answer to the login, so that the customer is already at `/menu` when it
  // arrives.
  loja.ligar({ demorar: { '/logar': 5000 } });
  const respondido = firstValueFrom(get(ClienteFacade).entrou$);
  await apertar(pagina, 'Entrar');
  await abrirPagina('/menu');
  await respondido;
  // Leaves time for a wrong navigation to `/favoritos`. Without the pause the check of the page
  // could pass too early.
  await pausa(300);
  await naPagina('/menu');
  // The login page stays alive beneath the open page.
  expect([senha.isConnected, senha.value]).toEqual([true, '']);
});
