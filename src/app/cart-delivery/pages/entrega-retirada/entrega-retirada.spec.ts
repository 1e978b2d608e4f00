import { Router } from '@angular/router';
import { IsApp } from '@app/core/environment/tokens';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { SessaoFacade } from '@app/state/catalogue-customer/sessao/sessao.facade';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  CENTRO,
  CESTA,
  digitar,
  entrar,
  espero,
  get,
  iniciar,
  naPagina,
  NORTE,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

const [MAE, SUL] = [506, 3];
const corpo = document.body;
const entrega = () => agora(get(EnderecoFacade).enderecoEntrega$);

beforeEach(() => void Object.assign(HTMLElement.prototype, { scrollIntoView: () => undefined }));

/** A customer with an empty cart presses "+" in the shop. */
const comProdutoRetido = async (demorar?: Record<string, number>) => {
  const aberta = await abrirLoja();
  await entrar(aberta.loja, ANA);
  if (demorar) aberta.loja.ligar({ demorar });
  await abrirPagina('/loja');
  get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 1, tipo: 1 }, true);
  // The first to come here waits for the page's code too.
  await espero(() => expect(get(Router).url).toBe('/entrega-retirada'));
  const pagina = await abrirPagina('/entrega-retirada');
  if (!demorar) await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
  const carrinho = () => aberta.loja.mundo.compras.carrinhos.do(`cliente ${ANA}`);
  return { ...aberta, pagina, carrinho };
};

describe('the first "+" of a customer', () => {
  it.each([
    { escolha: 'nothing else', passos: ['Voltar'], centro: CENTRO, titulo: 'Casa' },
    { escolha: 'another address', passos: [/^Mãe/, 'Confirmar', '?Sim'], centro: CENTRO, titulo: 'Mãe' },
    { escolha: "another centre's address", passos: [/^Trabalho/, 'Confirmar'], centro: NORTE, titulo: 'Trabalho' },
    { escolha: 'one of two stores', passos: [/^Praia/, /^Loja Norte/, 'Confirmar'], centro: NORTE, titulo: 'Praia' },
    { escolha: 'a pick-up', passos: ['Retirada', /^Loja Norte/, 'Confirmar'], centro: NORTE, titulo: null },
  ])(
    'reaches the cart once after $escolha was chosen',
    async ({ passos, centro, titulo }) => {
      const { pagina, carrinho, feitos } = await comProdutoRetido();
      for (const passo of passos) {
        // What is pressed while a CEP is looked up counts for nothing.
        await ate(get(CepFacade).loading$, (loading) => !loading);
        if (typeof passo === 'string' && passo.startsWith('?')) await responder(passo.slice(1), 'troca do endereço');
        else await apertar(pagina, passo);
      }
      await naPagina('/loja');
      await espero(() => expect(carrinho()?.linhas.map(({ mercadoria_id }) => mercadoria_id)).toEqual([PAO]));
      expect(carrinho()?.centro).toBe(centro);
      expect(feitos('/atualizar_item')).toHaveLength(1);
      expect(await agora(get(TipoEntregaFacade).isEntrega$)).toBe(titulo !== null);
      if (titulo) expect((await entrega())?.titulo).toBe(titulo);
    },
    20_000,
  );
});

describe('the delivery page', () => {
  it('has the address that was chosen before the app was closed, unless it is gone', async () => {
    const { pagina, loja } = await comProdutoRetido();
    await apertar(pagina, /^Trabalho/);
    await ate(get(CepFacade).loading$, (loading) => !loading);
    await apertar(pagina, 'Confirmar');
    await naPagina('/loja');
    await iniciar(loja);
    expect((await ate(get(EnderecoFacade).enderecoEntrega$, Boolean))?.titulo).toBe('Trabalho');

    const { enderecos } = loja.mundo.conta.cadastro(ANA);
    enderecos.splice(
      enderecos.findIndex(({ titulo }) => titulo === 'Trabalho'),
      1,
    );
    await iniciar(loja);
    expect((await ate(get(EnderecoFacade).enderecoEntrega$, Boolean))?.titulo).toBe('Casa');
  }, 20_000);

  it('can be left at once, though the addresses are still on their way', async () => {
    const { pagina, carrinho } = await comProdutoRetido({ '/getEnderecosEntrega': 800 });
    await apertar(pagina, 'Voltar');
    await naPagina('/loja');
    await espero(() => expect(carrinho()?.linhas).toHaveLength(1));
  });

  it('says why an address or a store can not be confirmed, and applies nothing of it', async () => {
    const { pagina, loja, carrinho } = await comProdutoRetido();
    await apertar(pagina, /^Sítio/);
    await responder('Ok, entendi', 'CEP não atendido');
    await apertar(pagina, 'Confirmar');
    await responder('Ok, entendi!', 'Selecione um endereço de entrega');
    await apertar(pagina, /^Chácara/);
    await responder('Fazer Retirada na Loja', 'Não realizamos entrega no endereço selecionado!');
    await apertar(pagina, 'Confirmar');
    await responder('Selecionar loja', 'Selecione uma loja para fazer a retirada');

    loja.ligar({ falhar: { '/alterar_centro_distribuicao': 500 } });
    await apertar(pagina, /^Loja Norte/);
    await apertar(pagina, 'Confirmar');
    await espero(() => expect(loja.recusas).not.toEqual([]));
    expect([await agora(get(TipoEntregaFacade).isEntrega$), (await entrega())?.titulo]).toEqual([true, 'Casa']);
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Confirmar');
    await naPagina('/loja');
    await espero(() => expect(carrinho()?.centro).toBe(NORTE));
  }, 20_000);

  it('offers the stores of the address at hand, though others come late, and asks again after a failure', async () => {
    const { pagina, loja, carrinho } = await comProdutoRetido();
    const escolher = async (endereco: RegExp) => {
      await apertar(pagina, endereco);
      await ate(get(CepFacade).loading$, (loading) => !loading);
    };
    loja.ligar({ demorar: { '/cep/03003000/entrega': 500 }, falhar: { '/cep/02002000/entrega': 500 } });
    await escolher(/^Praia/);
    await escolher(/^Mãe/);
    await pausa(700);
    expect(pagina.textContent).not.toContain('Loja Norte');

    await escolher(/^Trabalho/);
    await espero(() => expect(loja.recusas).not.toEqual([]));
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Confirmar');
    await naPagina('/loja');
    await espero(() => expect(carrinho()?.centro).toBe(NORTE));
  }, 20_000);

  it('leads nowhere once it is left, but the address still follows the cart to its new centre', async () => {
    const { pagina, loja, carrinho } = await comProdutoRetido();
    await apertar(pagina, /^Trabalho/);
    await ate(get(CepFacade).loading$, (loading) => !loading);
    loja.ligar({ demorar: { '/alterar_centro_distribuicao': 4000 } });
    await apertar(pagina, 'Confirmar');
    await abrirPagina('/ofertas');
    expect(carrinho()).toBeUndefined();
    await espero(async () => expect((await entrega())?.titulo).toBe('Trabalho'));
    expect((await agora(get(CdFacade).cd$)).id).toBe(NORTE);
    await pausa(300);
    await naPagina('/ofertas');
  }, 20_000);

  it('asks once whether the cart moves to the store that serves the address, though it comes late', async () => {
    const { loja } = await abrirLoja();
    loja.ligar({ filial: { centro_distribuicao_padrao_id: NORTE }, demorar: { 'GET /loja/carrinhos': 10_000 } });
    await iniciar(loja);
    const carrinhos = loja.mundo.compras.carrinhos;
    carrinhos.criar(`cliente ${ANA}`, NORTE, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await agora(get(SessaoFacade).pronta$);
    await entrar(loja, ANA);
    await responder('Não', 'Login com biometria');
    await abrirPagina('/loja');
    const pagina = await abrirPagina('/entrega-retirada');
    await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
    await ate(get(CepFacade).loading$, (loading) => !loading);
    expect(await agora(get(CarrinhoFacade).qtdItensCarrinho$)).toBe(0);
    loja.ligar({ demorar: {} });
    await apertar(pagina, 'Voltar');
    await responder('Cancelar', 'A confirmação desta alteração');
    await apertar(pagina, 'Voltar');
    await naPagina('/loja');

    const outraVez = await abrirPagina('/entrega-retirada');
    await ate(get(CepFacade).loading$, (loading) => !loading);
    await apertar(outraVez, 'Voltar');
    await naPagina('/loja');
    expect(carrinhos.do(`cliente ${ANA}`)?.centro).toBe(NORTE);
  }, 20_000);

  it.each([
    { largura: 'a phone', isApp: true, confirmar: 'Confirmar' },
    { largura: 'a wide screen', isApp: false, confirmar: 'Ir para pagamento' },
  ])('asks which of the other stores that deliver there shall sell, on $largura', async ({ isApp, confirmar }) => {
    if (!isApp) vi.stubGlobal('innerWidth', 1280);
    onTestFinished(() => void vi.unstubAllGlobals());
    const providers = [{ provide: IsApp, useValue: isApp }];
    const { loja } = await abrirLoja(providers);
    loja.ligar({ filial: { centro_distribuicao_padrao_id: SUL } });
    await iniciar(loja, providers);
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, SUL, [{ mercadoria_id: PAO, quantidade: 1 }]);
    for (const endereco of loja.mundo.conta.cadastro(ANA).enderecos) endereco.principal = endereco.titulo === 'Praia';
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    const pagina = await abrirPagina('/entrega-retirada');
    await vejo(/Loja Norte|Ver mais lojas/, pagina);
    await ate(get(CepFacade).loading$, (loading) => !loading);

    await apertar(pagina, confirmar);
    await responder('Selecionar loja', 'Selecione a loja para fazer a compra');
    for (const [nome, resposta] of [
      [/^Loja Norte/, 'Cancelar'],
      [/^Loja Centro/, 'Sim'],
    ] as const) {
      if (!isApp && resposta === 'Cancelar') await apertar(pagina, 'Ver mais lojas');
      await apertar(pagina, nome);
      if (isApp) await apertar(pagina, confirmar);
      await responder(resposta, 'A confirmação desta alteração');
      await espero(() => expect(corpo.querySelector('qor-dialog')).toBeNull());
    }
    await espero(() => expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.centro).toBe(CENTRO));
  });

  it('holds nobody who has nothing to confirm', async () => {
    await abrirLoja();
    await abrirPagina('/loja');
    const pagina = await abrirPagina('/entrega-retirada');
    await vejo('Qual o seu CEP?');
    await apertar(corpo, 'Fechar');
    await apertar(pagina, 'Confirmar');
    await responder('Selecionar loja', 'Selecione uma loja para fazer a retirada');
    await apertar(pagina, 'Voltar');
    await naPagina('/loja');
  });

  it("leads a visitor into the shop by a CEP, which ends with the login: the address is the customer's", async () => {
    const { loja, feitos } = await abrirLoja();
    await abrirPagina('/loja');
    const pagina = await abrirPagina('/entrega-retirada');
    await digitar(corpo, 'Digite seu CEP', '02002000');
    await apertar(corpo, 'Verificar Disponibilidade');
    await apertar(pagina, /^02002000/);
    await ate(get(CepFacade).loading$, (loading) => !loading);
    await apertar(pagina, 'Confirmar');
    await naPagina('/loja');
    expect((await agora(get(CdFacade).cd$)).id).toBe(NORTE);
    expect((await entrega())?.cep).toBe('02002000');

    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 1, tipo: 1 }, true);
    await ate(get(CarrinhoFacade).qtdItensCarrinho$, Boolean);
    await entrar(loja, ANA);
    await abrirPagina('/entrega-retirada/alterar-entrega-retirada');
    await ate(get(TipoEntregaFacade).tiposEntregas$, ({ length }) => length > 0);
    expect((await entrega())?.titulo).toBe('Trabalho');
    expect(feitos('/endereco/')).toEqual([expect.stringContaining('/endereco/502/')]);
  }, 20_000);
});

describe('the wide page', () => {
  it("takes the branch's discount off, though a link opens it first", async () => {
    vi.stubGlobal('innerWidth', 1280);
    onTestFinished(() => void vi.unstubAllGlobals());
    const { loja } = await abrirLoja([{ provide: IsApp, useValue: false }]);
    loja.ligar({ desconto_da_filial: true });
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 1 }]);
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/entrega-retirada');
    const valor = (linha: string) => {
      const texto = pagina.querySelector('qor-card-detalhes-cobranca')?.textContent ?? '';
      return Number(new RegExp(`${linha}[^\\d]*([\\d]+,\\d\\d)`).exec(texto)?.[1]?.replace(',', '.'));
    };
    await espero(() => expect(valor('Descontos')).toBe(3));
    expect(valor('Compra')).toBeGreaterThan(3);
    expect(valor('Total')).toBeCloseTo(valor('Subtotal') - 3);
  });
});

describe('the pages around it', () => {
  it.each(['endereco/novo', 'alterar-entrega-retirada', 'alterar-horario'])(
    'ask a visitor to log in: %s',
    async (url) => {
      await abrirLoja();
      await abrirPagina('/loja');
      await abrirPagina(`/entrega-retirada/${url}`);
      await naPagina(`/login?redirectTo=${encodeURIComponent(`/entrega-retirada/${url}`)}`);
    },
  );
});

describe('the types', () => {
  it('of a store that does not deliver give way to the offer of one that does, until it is refused', async () => {
    const { loja } = await abrirLoja();
    loja.ligar({ filial: { centro_distribuicao_padrao_id: NORTE } });
    await iniciar(loja);
    const carrinhos = loja.mundo.compras.carrinhos;
    carrinhos.criar(`cliente ${ANA}`, NORTE, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, ANA);
    await responder('Não', 'Login com biometria');
    const escolherEntrega = async () => {
      await abrirPagina('/loja');
      await abrirPagina('/resumo-compra');
      return abrirPagina('/entrega-retirada/alterar-entrega-retirada');
    };
    const confirmar = async () => {
      await naPagina('/entrega-retirada');
      await ate(get(CepFacade).loading$, (loading) => !loading);
      await apertar(corpo, 'Confirmar');
    };
    await escolherEntrega();
    await confirmar();
    await responder('Cancelar', 'A confirmação desta alteração');
    await escolherEntrega();
    await responder('Adicionar Novo Endereço', 'Não realizamos entrega no endereço selecionado!');
    await naPagina('/minha-conta/endereco');

    get(EnderecoFacade).selectEnderecoEntrega(MAE);
    await escolherEntrega();
    await confirmar();
    await responder('Sim', 'A confirmação desta alteração');
    await naPagina('/resumo-compra');
    expect(carrinhos.do(`cliente ${ANA}`)?.centro).toBe(CENTRO);
  }, 20_000);
});

describe('the slots', () => {
  it('give way to the types after a reload, which forgets the chosen one', async () => {
    const { loja } = await abrirLoja();
    await entrar(loja, ANA);
    await abrirPagina('/entrega-retirada/alterar-horario');
    await naPagina('/entrega-retirada/alterar-entrega-retirada');
  });
});
