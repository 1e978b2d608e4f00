import { Router } from '@angular/router';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ValidaEntregaService } from '@app/state/cart-checkout/tipo-entregas/valida-entrega.service';
import { agenda } from '@app/testing/demo-store';
import { abrirLoja, agora, ANA, ate, CENTRO, CLARA, entrar, get, PAO, pausa, vejo } from '@app/testing/visit';

const DONO = `cliente ${ANA}`;
const [AGENDADA, EXPRESSA] = [11, 12];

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

  it('keeps what is offered while the chosen slot is checked, and no choice made for another cart', async () => {
    const { loja } = await abrirLoja();
    const carrinho = loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja);
    const entrega = get(TipoEntregaFacade);
    entrega.getTiposEntregasEndereco();
    await ate(entrega.tiposEntregas$, ({ length }) => length === 4);
    entrega.selectTipoEntrega(AGENDADA);
    const conferido = agora(entrega.tipoConferido$);
    get(ValidaEntregaService).validaEntrega();
    expect(await conferido).toHaveLength(1);
    expect(await agora(entrega.tiposEntregas$)).toHaveLength(4);
    expect(await agora(entrega.tipoEntregaIdSelecionado$)).toBe(AGENDADA);

    // As after a list or a recipe.
    get(CarrinhoItensFacade).setItens(loja.mundo.compras.carrinhos.itens(carrinho));
    expect(await agora(entrega.tipoEntregaIdSelecionado$)).toBeNull();
  });

  it("keeps the customer's slot while the purchase is open, and has its own where none was chosen", async () => {
    const { loja } = await abrirLoja();
    const { compras } = loja.mundo;
    const { carrinho_id } = compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    const [primeiro, segundo] = agenda(AGENDADA);
    if (!primeiro || !segundo) return expect.fail('no slots');
    const pedido = { carrinho_id, endereco_id: 501, tipo_entrega_id: AGENDADA, taxa_de_servico: null };
    compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, { ...pedido, data_entrega: primeiro.key });
    await entrar(loja);
    const entrega = get(TipoEntregaFacade);
    await ate(entrega.horarioSelecionado$, (horario) => horario?.key === primeiro.key);

    entrega.selectHorarioTipoEntrega(segundo);
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraConhecida$, Boolean);
    await pausa(20);
    expect((await agora(entrega.horarioSelecionado$))?.key).toBe(segundo.key);

    entrega.selectTipoEntrega(EXPRESSA);
    get(Router).resetConfig([{ path: '**', children: [] }]);
    await get(Router).navigateByUrl('/pagamento');
    await ate(entrega.horarioSelecionado$, (horario) => horario?.key === primeiro.key);
    expect(await agora(entrega.tipoEntregaIdSelecionado$)).toBe(AGENDADA);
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
    if (texto) await vejo(texto);
    await pausa(20);
    const toasts = [...document.querySelectorAll('qor-message')].map(({ textContent }) => textContent.trim());
    expect(toasts).toEqual(texto ? [texto] : []);
  });
});
