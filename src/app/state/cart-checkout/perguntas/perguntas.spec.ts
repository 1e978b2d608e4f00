import { Router } from '@angular/router';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { abrirLoja, agora, ate, entrar, get, iniciar } from '@app/testing/visit';

const perguntar = async () => {
  get(PerguntasFacade).getPerguntas();
  await ate(get(PerguntasFacade).perguntas$, ({ length }) => length > 0);
};
const temRespostas = () => agora(get(PerguntasFacade).temRespostas$);

it.each([
  { minutos: 59, ficam: true },
  { minutos: 61, ficam: false },
])(
  'answers without a purchase are kept when the app starts again $minutos minutes later: $ficam',
  async ({ minutos, ficam }) => {
    const { loja } = await abrirLoja();
    await entrar(loja);
    await perguntar();
    get(PerguntasFacade).responderPerguntas({ 31: 'Sim' });

    const guardadas = JSON.parse(localStorage.getItem('respostas') ?? '') as { em: number };
    guardadas.em -= minutos * 60_000;
    localStorage.setItem('respostas', JSON.stringify(guardadas));
    await iniciar(loja);
    await perguntar();
    expect(await temRespostas()).toBe(ficam);
  },
);

it('answers that are older than an hour are dropped when a page opens', async () => {
  const { loja } = await abrirLoja();
  await entrar(loja);
  await perguntar();
  get(PerguntasFacade).responderPerguntas({ 31: 'Sim' });

  vi.useFakeTimers({ toFake: ['Date'] });
  for (const ficam of [true, false]) {
    vi.setSystemTime(Date.now() + 59 * 60_000);
    await get(Router).navigateByUrl(ficam ? '/menu' : '/loja');
    expect(await temRespostas()).toBe(ficam);
  }
  vi.useRealTimers();
});
