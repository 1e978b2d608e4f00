import { criarLoja } from '@app/testing/demo-store';
import { dispositivoNovo, iniciar } from '@app/testing/visit';

describe('distribution centre', () => {
  it.each([{ falhar: { '/centros_distribuicoes/': 500 } }, { responder: { '/centros_distribuicoes/': {} } }])(
    'is asked for again when the start could not get it: %j',
    async (interruptores) => {
      dispositivoNovo();
      const loja = criarLoja();
      let pedidos = 0;
      loja.http.addHook(
        'onResponse',
        async ({ url }) => void (pedidos += Number(url.includes('/centros_distribuicoes/'))),
      );
      loja.ligar(interruptores);
      const pronto = iniciar(loja);
      await vi.waitFor(() => expect(pedidos).toBe(1));
      loja.ligar({ falhar: {}, responder: {} });
      await pronto;
      expect(pedidos).toBe(2);
    },
  );
});
