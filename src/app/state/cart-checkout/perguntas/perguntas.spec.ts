/*
 * Checks how long answers without a purchase survive, on both sides of the one-hour limit and
 * after a change of customer. The first test ages the saved record and starts the app again; the
 * second keeps the app running, moves the clock and opens pages.
 */
import { Router } from '@angular/router';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { abrirLoja, agora, ate, BRUNO, entrar, get, iniciar } from '@app/testing/visit';

/**
 * Waits for the questions, because an answer is stored only on a loaded question, and saved
 * answers return to the state only when the questions arrive.
 */
const perguntar = async () => {
  get(PerguntasFacade).getPerguntas();
  await ate(get(PerguntasFacade).perguntas$, ({ length }) => length > 0);
};
const temRespostas = () => agora(get(PerguntasFacade).temRespostas$);

it.each([
  { quando: '59 minutes later', minutos: 59, ficam: true },
  { quando: '61 minutes later', minutos: 61, ficam: false },
  { quando: 'and another customer logs in', outroCliente: BRUNO, ficam: false },
])(
  'answers without a purchase are kept when the app starts again $quando: $ficam',
  async ({ minutos = 0, outroCliente, ficam }) => {
    const { loja } = await abrirLoja();
    await entrar(loja);
    await perguntar();
    get(PerguntasFacade).responderPerguntas({ 31: 'Sim' });

    const guardadas = JSON.parse(localStorage.getItem('respostas') ?? '') as { em: number };
    // Ages the record instead of moving the clock: 61 minutes make it 3,660,000 ms old, over the
    // limit of 3,600,000, while 59 minutes make 3,540,000.
    guardadas.em -= minutos * 60_000;
    localStorage.setItem('respostas', JSON.stringify(guardadas));
    await iniciar(loja);
    if (outroCliente) await entrar(loja, outroCliente);
    await perguntar();
    expect(await temRespostas()).toBe(ficam);
  },
);

it('answers that are older than an hour are dropped when a page opens', async () => {
  const { loja } = await abrirLoja();
  await entrar(loja);
  await perguntar();
  get(PerguntasFacade).responderPerguntas({ 31: 'Sim' });

  // Fakes only `Date`, so that the timers behind navigation and requests keep running.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  // Each pass adds 59 minutes: the first page opens after 59 and keeps the answers, the second
  // after 118 and drops them.
  for (const ficam of [true, false]) {
    vi.setSystemTime(Date.now() + 59 * 60_000);
    await get(Router).navigateByUrl(ficam ? '/menu' : '/loja');
    expect(await temRespostas()).toBe(ficam);
  }
});
