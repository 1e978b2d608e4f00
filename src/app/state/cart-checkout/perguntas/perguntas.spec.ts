import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { abrirLoja, agora, ate, entrar, get, iniciar } from '@app/testing/visit';

it.each([
  { minutos: 59, ficam: true },
  { minutos: 61, ficam: false },
])(
  'answers without a purchase are kept when the app starts again $minutos minutes later: $ficam',
  async ({ minutos, ficam }) => {
    const { loja } = await abrirLoja();
    await entrar(loja);
    const perguntar = async () => {
      get(PerguntasFacade).getPerguntas();
      await ate(get(PerguntasFacade).perguntas$, ({ length }) => length > 0);
    };
    await perguntar();
    get(PerguntasFacade).responderPerguntas({ 31: 'Sim' });

    const guardadas = JSON.parse(localStorage.getItem('respostas') ?? '') as { em: number };
    guardadas.em -= minutos * 60_000;
    localStorage.setItem('respostas', JSON.stringify(guardadas));
    await iniciar(loja);
    await perguntar();
    expect(await agora(get(PerguntasFacade).temRespostas$)).toBe(ficam);
  },
);
