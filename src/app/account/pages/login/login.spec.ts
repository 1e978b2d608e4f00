import { firstValueFrom } from 'rxjs';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { colar } from '@app/testing/conta';
import { espero } from '@app/testing/espero';
import { abrirLoja, abrirPagina, apertar, digitar, get, naPagina, pausa, responder, vejo } from '@app/testing/visit';

it('a digit corrected in the middle of a document stays in its place', async () => {
  await abrirLoja();
  const campo = await digitar(await abrirPagina('/login'), 'Email', '52998224725');
  const depois = (value: string, lugar: number, ...eventos: string[]) => {
    campo.value = value;
    campo.setSelectionRange(lugar, lugar);
    for (const evento of eventos) campo.dispatchEvent(new Event(evento, { bubbles: true }));
    return campo.value;
  };
  expect(depois('529.82.247-25', 4, 'input', 'keyup')).toBe('529.82.247-25');
  expect(depois('529.182.247-25', 5, 'input', 'keyup', 'change')).toBe('529.182.247-25');
});

it('a CPF is sent without its punctuation, and an e-mail pasted over it as it is, once', async () => {
  const { enviados } = await abrirLoja();
  const pagina = await abrirPagina('/login');
  const campo = await digitar(pagina, 'Email', '52998224725');
  expect(campo.value).toBe('529.982.247-25');
  await digitar(pagina, 'Senha', 'errada');
  await apertar(pagina, 'Entrar');
  await responder('Ok', 'Login Inválido');
  await digitar(pagina, 'Email', 'ana-maria@mercado-demo.example ');
  await digitar(pagina, 'Senha', 'segredo1');
  await apertar(pagina, 'Entrar', 2);
  await espero(() => expect(enviados('/logar').length).toBeGreaterThan(1));
  expect(enviados('/logar')).toMatchObject([{ usuario: '52998224725' }, { usuario: 'ana-maria@mercado-demo.example' }]);
});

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
    const respondido = firstValueFrom(get(ClienteFacade).entrou$);
    await apertar(pagina, botao);
    await respondido;
    // Press the button again. `apertar` can't do this, because the button may be disabled by now.
    [...pagina.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === botao)?.click();
    await naPagina('/ofertas');
    await pausa(50);
    expect(feitos(endereco)).toHaveLength(1);
  },
);

it('after the customer has left the login page, a late answer opens no page, and the password is forgotten', async () => {
  const { loja } = await abrirLoja();
  await abrirPagina('/ofertas');
  const pagina = await abrirPagina('/login?redirectTo=%2Ffavoritos');
  await digitar(pagina, 'Email', 'ana@mercado-demo.example');
  const senha = await digitar(pagina, 'Senha', 'segredo1');
  loja.ligar({ demorar: { '/logar': 5000 } });
  const respondido = firstValueFrom(get(ClienteFacade).entrou$);
  await apertar(pagina, 'Entrar');
  await abrirPagina('/menu');
  await respondido;
  await pausa(300);
  await naPagina('/menu');
  // The login page stays alive beneath the open page.
  expect([senha.isConnected, senha.value]).toEqual([true, '']);
});
