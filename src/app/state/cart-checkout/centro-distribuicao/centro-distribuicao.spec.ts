import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { agenda, criarLoja } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  ANA,
  ate,
  AUTONOMA,
  CENTRO,
  dispositivoNovo,
  entrar,
  get,
  iniciar,
  NORTE,
  PAO,
  responder,
} from '@app/testing/visit';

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
      await espero(() => expect(pedidos).toBe(1));
      loja.ligar({ falhar: {}, responder: {} });
      await pronto;
      expect(pedidos).toBe(2);
    },
  );

  it('is that of the cart, once the customer knows that it is elsewhere', async () => {
    const { loja } = await abrirLoja();
    await entrar(loja);
    const recusa = { message: 'Seu carrinho está na Loja Norte.', carrinho: { centro_distribuicao_id: NORTE } };
    loja.ligar({ responder: { '/alterar_centro_distribuicao': { success: false, error: recusa } } });
    get(CdFacade).migrarCentroDistribuicao(CENTRO, { id: AUTONOMA } as CentroDistribuicao);
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, NORTE, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await responder('Ok, entendi', recusa.message);
    await ate(get(CdFacade).cd$, ({ id }) => id === NORTE);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 1);
  });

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
