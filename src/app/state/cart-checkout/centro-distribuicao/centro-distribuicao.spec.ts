import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { agenda, criarLoja } from '@app/testing/demo-store';
import { abrirLoja, ANA, ate, dispositivoNovo, entrar, get, iniciar, NORTE, PAO } from '@app/testing/visit';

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

  it('is that of the purchase in process, whatever the start has selected', async () => {
    const { loja } = await abrirLoja();
    const dono = { clienteId: ANA, sessaoId: '' };
    const { carrinho } = loja.mundo.compras.incluir(dono, NORTE, [{ mercadoria_id: PAO, quantidade: 1 }]);
    loja.mundo.compras.criar(dono, NORTE, {
      carrinho_id: carrinho.carrinho_id,
      data_entrega: agenda(11)[1]?.key ?? null,
      endereco_id: 502,
      tipo_entrega_id: 11,
      taxa_de_servico: 0,
    });
    await entrar(loja);
    await ate(get(CdFacade).cd$, ({ id }) => id === NORTE);
  });
});
