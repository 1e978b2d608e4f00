import { TestBed } from '@angular/core/testing';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { abrirLoja, abrirPagina, apertar, digitar } from '@app/testing/visit';

it('each captcha token is sent once, and the next one is asked for only when a press misses it', async () => {
  let resolver: ((token: string) => void) | undefined;
  vi.stubGlobal('grecaptcha', {
    ready: (then: () => void) => then(),
    render: (_frame: HTMLElement, { callback }: { callback: typeof resolver }) => void (resolver = callback),
    reset: () => undefined,
  });
  const { enviados } = await abrirLoja();
  Object.assign(TestBed.inject(ENVIRONMENT), { showCaptcha: true });
  const tokens = () => (enviados('/logar') as { captchaToken: string }[]).map(({ captchaToken }) => captchaToken);
  const FALTA = 'Recaptcha é obrigatório';

  const pagina = await abrirPagina('/login');
  await vi.waitFor(() => {
    document.head.querySelector('script[src*=captcha]')?.dispatchEvent(new Event('load'));
    expect(resolver).toBeDefined();
  });
  await digitar(pagina, 'Email', 'ana@example.com');
  await digitar(pagina, 'Senha', 'errada');
  resolver?.('primeiro');
  await apertar(pagina, 'Entrar');
  await vi.waitFor(() => expect(tokens()).toEqual(['primeiro']));
  expect(pagina.textContent).not.toContain(FALTA);

  await vi.waitFor(async () => {
    await apertar(pagina, 'Entrar'); // It answers to no press while the refusal is on its way.
    expect(pagina.textContent).toContain(FALTA);
  });
  resolver?.('segundo');
  await apertar(pagina, 'Entrar');
  await vi.waitFor(() => expect(tokens()).toEqual(['primeiro', 'segundo']));
});
