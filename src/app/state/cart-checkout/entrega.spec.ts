import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { abrirLoja, agora, ANA, ate, CENTRO, CLARA, entrar, get, PAO, pausa } from '@app/testing/visit';

describe('delivery', () => {
  it('forgets a deleted address, and shows a changed one as it is now', async () => {
    const { loja } = await abrirLoja();
    await entrar(loja);
    const enderecos = get(EnderecoFacade);
    enderecos.getEnderecosEntrega();
    const praia = (await ate(enderecos.enderecosEntregaArray$, ({ length }) => length > 0)).find(
      ({ id }) => id === 503,
    );
    if (!praia) return expect.fail('no such address');
    enderecos.selectEnderecoEntrega(praia.id);

    enderecos.saveEndereco({ ...praia, titulo: 'Areia' }, '');
    await ate(enderecos.enderecoEntrega$, (endereco) => endereco?.titulo === 'Areia');
    enderecos.deleteEndereco(503);
    await ate(enderecos.enderecoEntrega$, (endereco) => endereco?.principal === true);
    expect(loja.recusas).toEqual([]);
  });

  it.each([
    { quem: 'Ana, whose addresses nobody has asked for', id: ANA, tipos: 4 },
    { quem: 'Clara, who has no address', id: CLARA, tipos: 0 },
  ])('tells its types to $quem', async ({ id, tipos }) => {
    const { loja } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(`cliente ${id}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, id);
    const entrega = get(TipoEntregaFacade);
    entrega.getTiposEntregasEndereco();
    get(CarrinhoFacade).getCarrinho();
    await ate(entrega.loaded$, Boolean);
    expect(await agora(entrega.tiposEntregas$)).toHaveLength(tipos);
  });

  it.each([
    { resposta: { success: true, data: { id: 1 } }, texto: 'Seu email foi cadastrado com sucesso.' },
    { resposta: { success: false, error: 'E-mail inválido.' }, texto: 'E-mail inválido.' },
    { resposta: { success: true, data: null }, texto: undefined },
  ])('promises news about a CEP only where the store keeps the request: $texto', async ({ resposta, texto }) => {
    const { loja } = await abrirLoja();
    loja.ligar({ responder: { '/solicitacao_ceps': resposta } });
    get(CepFacade).addSolicitacaoCep('05005000', 'ana@mercado-demo.example');
    await ate(get(CepFacade).solicitacaoDeCepEnviada$, (enviada) => enviada !== null);
    await pausa(20);
    const toasts = [...document.querySelectorAll('qor-message')].map(({ textContent }) => textContent.trim());
    expect(toasts).toEqual(texto ? [texto] : []);
  });
});
