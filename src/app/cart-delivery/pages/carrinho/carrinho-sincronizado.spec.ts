/*
 * Checks that the cart which the app shows equals the cart held by a demo store, even if answers
 * are lost, requests fail or another device interferes. A test opens the shop, sets switches with
 * `ligar`, then acts through a facade or a dialog. Under `perder` the store does the work but its
 * answer is lost; under `falhar` it refuses; `demorar` delays it. Many tests end in `tudoIgual`,
 * which compares the store, the page and the app's count. Changes made directly in `loja.mundo`
 * are unknown to the app until it reads again.
 */
import { NavigationStart, Router } from '@angular/router';
import { importProvidersFrom } from '@angular/core';
import { filter, take } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type CompraPagamento } from '@app/core/models/finalizacao-compra';
import { MessageService } from '@app/core/overlays/message.service';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { itens } from '@app/core/shared/unidades';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { MudancaDeLojaFacade } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.facade';
import { MudancaDeLojaModule } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.module';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DesistirDaCompraFacade } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.facade';
import { DesistirDaCompraModule } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.module';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';
import { IngredienteReceitaFacade } from '@app/state/catalogue-customer/ingredientes-receita/ingrediente-receita.facade';
import { IngredientesReceitaStateModule } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.module';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';
import { ListaItensStateModule } from '@app/state/catalogue-customer/lista-itens/lista-itens.module';
import { agenda, type LojaDemo } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  AUTONOMA,
  CENTRO,
  CESTA,
  entrar,
  get,
  iniciar,
  naPagina,
  NORTE,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * The owner under which the demo store keeps the customer's cart. A visitor's cart has an owner of
 * the form `sessao <id>` instead.
 */
const DELA = `cliente ${ANA}`;
const [COMPRA_ANTIGA, LISTA, INGREDIENTES] = [8704, 31, 1202];
/**
 * A product that the centre `NORTE` doesn't sell, so a cart holding nothing else is empty after a
 * move there.
 */
const SO_NO_CENTRO = 11_204;
const [COMPRA_COM_FALTA, LISTA_VAZIA, TORRADA_EM_FALTA] = [8702, 33, 9103];

type Quantidades = Record<number, number>;
/**
 * A missing cart gives `{}`, just like an empty one, so a test can expect `{}` for both. Two
 * breads and a basket give `{ [PAO]: 2, [CESTA]: 1 }`.
 */
const quantidades = (linhas: { mercadoria_id: number; quantidade: number }[] = []): Quantidades =>
  Object.fromEntries(linhas.map(({ mercadoria_id, quantidade }) => [mercadoria_id, quantidade]));

/** Expects the products `esperado` in the store's cart, on the cart's page and in the summary. */
const tudoIgual = async (loja: LojaDemo, esperado: Quantidades, dono = DELA) => {
  const { carrinhos } = loja.mundo.compras;
  // A function rather than a value, because the store may replace the cart object while the test
  // waits.
  const naLoja = () => carrinhos.do(dono);
  // The store is awaited first, since all that the page must show is worked out from its cart
  // below.
  await espero(() => expect(quantidades(naLoja()?.linhas)).toEqual(esperado));

  const carrinho = naLoja();
  const pagina = await abrirPagina('/carrinho');
  // For an empty cart the page has to say so, and the check ends here: there are no fields or sums
  // to compare.
  if (!carrinho?.linhas.length) return vejo('Seu carrinho está vazio.', pagina);
  const { quantidade, preco, itens: linhas } = carrinhos.resumo(carrinho);
  // The expected number, price and names come from the store's own summary, so the tests needn't
  // repeat them.
  for (const texto of [itens(quantidade), dinheiro(preco), ...linhas.map(({ descricao }) => descricao)]) {
    await vejo(texto, pagina);
  }
  const campos = () => [...pagina.querySelectorAll<HTMLInputElement>('qor-lista-produtos-selecionados qor-spin input')];
  // `arrayContaining` ignores the order of the fields, but would also accept extra ones. The check
  // of the length below rules those out.
  await espero(() =>
    expect(campos().map(({ value }) => Number(value))).toEqual(expect.arrayContaining(Object.values(esperado))),
  );
  expect(campos()).toHaveLength(linhas.length);
  expect(await agora(get(CarrinhoFacade).qtdItensCarrinho$)).toBe(quantidade);
  if (dono === DELA) await vejo(dinheiro(preco), await abrirPagina('/resumo-compra'));
};

describe('the cart on the screen is the cart at the store', () => {
  /** Opens the shop for Ana, with two breads and a basket in her cart. */
  const comCarrinho = async () => {
    const aberta = await abrirLoja([
      importProvidersFrom(
        CompraStateModule,
        IngredientesReceitaStateModule,
        ListaItensStateModule,
        MudancaDeLojaModule,
      ),
    ]);
    const { loja } = aberta;
    loja.ligar({ valor_minimo: 1 });
    const linhas = [
      { mercadoria_id: PAO, quantidade: 2 },
      { mercadoria_id: CESTA, quantidade: 1 },
    ];
    // The cart is created in the store before the login, so the app has to read it instead of
    // knowing it from its own changes.
    const { carrinho_id } = loja.mundo.compras.carrinhos.criar(DELA, CENTRO, linhas);
    await entrar(loja);
    // The lines and the sum are separate streams, so both are awaited: 2 breads and 1 basket make
    // a quantity of 3. A test that began earlier might act without the bread's `item_id`.
    const produtos = await ate(get(CarrinhoItensFacade).produtosNoCarrinho$, (todos) => PAO in todos);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 3);
    // `moverPara` takes the whole centre and not just its id, so the centre is looked up in the
    // list that the app loads.
    const norte = async () => {
      get(CdFacade).getCentroDistribuicaoRetirada();
      const cds = await ate(get(CdFacade).todosCds$, ({ length }) => length > 0);
      return cds.find(({ id }) => id === NORTE) ?? expect.fail('no such centre');
    };
    return { ...aberta, carrinho_id, norte: await norte(), item_id: produtos[PAO]?.item_id ?? 0 };
  };
  type Aberta = Awaited<ReturnType<typeof comCarrinho>>;

  // Used by two tests with opposite outcomes. If the answer to `endereco` is lost, the change must
  // show up everywhere; if the request fails, the cart must stay as it was.
  const mudancas: {
    como: string;
    endereco: string;
    mudar: (aberta: Aberta) => void;
    /**
     * The products that must be in the cart after the change. Without `depois`, the test only checks that the app shows
     * the same products as the store's cart.
     */
    depois?: Quantidades;
    /**
     * The centre that the app must be in afterwards, which is `CENTRO` if left out.
     */
    centro?: number;
  }[] = [
    {
      como: 'one more',
      endereco: '/atualizar_item',
      // `quantidade` is the new total and not the number to add: the 2 breads become 3, not 5.
      mudar: ({ item_id }) =>
        get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 3, tipo: 1, item_id }, true),
      depois: { [PAO]: 3, [CESTA]: 1 },
    },
    {
      como: 'several at once',
      endereco: '/atualizar_varios',
      mudar: () => get(CarrinhoItensFacade).setListaItensCarrinho([{ mercadoria_id: CESTA, quantidade: 4, tipo: 1 }]),
      depois: { [PAO]: 2, [CESTA]: 4 },
    },
    {
      como: 'one taken out',
      endereco: '/remover_item',
      // A line is removed by its own `item_id`, not by the product's id.
      mudar: ({ item_id }) => get(CarrinhoItensFacade).removerItemCarrinho(item_id),
      depois: { [CESTA]: 1 },
    },
    {
      como: 'emptied',
      endereco: 'DELETE /loja/carrinhos/',
      mudar: ({ carrinho_id }) => get(CarrinhoFacade).removerCarrinho(carrinho_id),
      depois: {},
    },
    {
      como: 'moved to another store',
      endereco: '/alterar_centro_distribuicao',
      mudar: ({ norte }) => get(MudancaDeLojaFacade).moverPara(CENTRO, norte).subscribe(),
      depois: { [PAO]: 2, [CESTA]: 1 },
      centro: NORTE,
    },
    {
      como: 'joined by an older purchase',
      endereco: '/incluir_compra_anterior',
      mudar: () => get(CompraFacade).repetirCompra(COMPRA_ANTIGA),
    },
    {
      como: 'joined by a list',
      endereco: '/incluir_minha_lista',
      mudar: () => get(ListaItensFacade).addItensListaCarrinho(LISTA),
    },
    {
      como: 'joined by a recipe',
      endereco: '/incluir_lista_ingredientes',
      mudar: () => get(IngredienteReceitaFacade).comprarIngredientes(INGREDIENTES),
    },
  ];

  it.each(mudancas)('after a lost answer: $como', async ({ endereco, mudar, depois, centro = CENTRO }) => {
    const aberta = await comCarrinho();
    const { loja, feitos } = aberta;
    // Requests are counted by path alone, so a method in front is cut off: 'DELETE
    // /loja/carrinhos/' becomes '/loja/carrinhos/'. An entry without a space stays whole.
    const parte = endereco.split(' ').at(-1) ?? '';
    const naLoja = () => loja.mundo.compras.carrinhos.do(DELA);
    const antes = quantidades(naLoja()?.linhas);
    loja.ligar({ perder: { [endereco]: 1 } });
    // Counted before the change, because the set-up may have used the same path already. Just a
    // higher number proves that this change was sent.
    const pedidos = feitos(parte).length;
    mudar(aberta);
    await espero(() => expect(feitos(parte).length).toBeGreaterThan(pedidos));
    // The centre is compared along with the products because a move leaves the quantities alone:
    // `[{2 breads, 1 basket}, CENTRO]` differs from the result only in `NORTE`. An emptied cart
    // may have no centre, and then counts as being in `CENTRO`.
    await espero(() =>
      expect([quantidades(naLoja()?.linhas), naLoja()?.centro ?? CENTRO]).not.toEqual([antes, CENTRO]),
    );
    // Rows without `depois` take the expected products from the store. That is meaningful because
    // the wait above has shown that the store's cart did change.
    await tudoIgual(loja, depois ?? quantidades(naLoja()?.linhas));
    expect((await agora(get(CdFacade).cd$)).id).toBe(centro);
    // The store has done what was asked, so the customer must not be told to try again.
    expect(document.body.textContent).not.toContain('Favor tentar novamente');
  });

  it.each([
    {
      como: 'an older purchase',
      endereco: '/incluir_compra_anterior',
      falta: 'Feijão Rajado 1kg',
      comprar: () => get(CompraFacade).repetirCompra(COMPRA_COM_FALTA),
    },
    {
      como: 'a list',
      endereco: '/incluir_minha_lista',
      falta: 'Torrada Integral 140g',
      comprar: ({ loja }: Aberta) => {
        // Puts a product that can be had next to one that is missing, so that the app has
        // something to ask about.
        loja.mundo.conteudo.lista(LISTA_VAZIA, ANA).itens.set(PAO, 1).set(TORRADA_EM_FALTA, 2);
        get(ListaItensFacade).addItensListaCarrinho(LISTA_VAZIA);
      },
    },
    {
      como: 'a recipe',
      endereco: '/incluir_lista_ingredientes',
      falta: 'Geleia de Amora 230g',
      comprar: () => get(IngredienteReceitaFacade).comprarIngredientes(INGREDIENTES),
    },
  ])('asks what to take for the product that $como lacks, though the answer is lost', async (linha) => {
    const aberta = await comCarrinho();
    const { loja, feitos } = aberta;
    loja.ligar({ perder: { [linha.endereco]: 1 } });
    linha.comprar(aberta);
    await responder('Sim, desejo substituí-lo!', linha.falta);
    await naPagina('/substituir-produto');
    const pagina = await abrirPagina('/substituir-produto');
    await vejo(linha.falta, pagina);
    const figura = () => pagina.querySelector<HTMLImageElement>('qor-card-produto-substituir img')?.src;
    // Demands a full URL with a file name after the folder. A picture whose base address had not
    // been added would fail here.
    await espero(() => expect(figura()).toMatch(/^http:\/\/localhost:4400\/files\/produtos\/\w/));
    // The store has already handled the request whose answer was lost. Sending it again could add
    // the products twice.
    expect(feitos(linha.endereco)).toHaveLength(1);
  });

  it('leads to the replacements, though the customer goes back before that page is there', async () => {
    await comCarrinho();
    const router = get(Router);
    // Listens before the purchase is repeated, so the first navigation can't be missed. `take(1)`
    // matters: if every attempt were interrupted, the replacements could never open.
    const indo$ = router.events.pipe(
      filter((event) => event instanceof NavigationStart && event.url === '/substituir-produto'),
      take(1),
    );
    // Angular cancels a running navigation when another one starts, so this acts like a customer
    // who leaves at the very moment the page is being opened.
    indo$.subscribe(() => void router.navigateByUrl('/loja'));
    get(CompraFacade).repetirCompra(COMPRA_COM_FALTA);
    await responder('Sim, desejo substituí-lo!');
    await naPagina('/substituir-produto');
  });

  it.each(mudancas)('after a failure: not $como', async ({ endereco, mudar }) => {
    const aberta = await comCarrinho();
    const { loja } = aberta;
    // The list holds one status and so fails one request. A plain number, as in some tests below,
    // keeps failing until `falhar` is set again.
    loja.ligar({ falhar: { [endereco]: [500] } });
    mudar(aberta);
    // Waits until the app has dealt with the failure. Without this, the comparison could succeed
    // simply because nothing had happened yet.
    await vejo('Erro interno do servidor.');
    await tudoIgual(loja, { [PAO]: 2, [CESTA]: 1 });
    expect((await agora(get(CdFacade).cd$)).id).toBe(CENTRO);
  });

  it('gets nothing from a purchase that could not be repeated, though another product changes meanwhile', async () => {
    const { loja, feitos, item_id } = await comCarrinho();
    const repetir = '/incluir_compra_anterior';
    // The failure is delayed by 300 ms, which leaves time to change the bread while the purchase
    // is still under way.
    loja.ligar({ falhar: { [repetir]: [500] }, demorar: { [repetir]: 300 } });
    get(CompraFacade).repetirCompra(COMPRA_ANTIGA);
    // The bread may change only once the purchase has been sent, or the two would not overlap.
    await espero(() => expect(feitos(repetir)).toHaveLength(1));
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 3, tipo: 1, item_id }, true);
    await vejo('Erro interno do servidor.');
    // The bread's own change from 2 to 3 must survive, while nothing of the failed purchase may
    // remain.
    await tudoIgual(loja, { [PAO]: 3, [CESTA]: 1 });
    expect(document.body.textContent).not.toContain('Itens adicionados ao carrinho!');
  });

  it.each([
    {
      como: 'a list',
      endereco: '/incluir_minha_lista',
      comprar: () => get(ListaItensFacade).addItensListaCarrinho(LISTA),
    },
    {
      como: 'a recipe, of which something is missing,',
      endereco: '/incluir_lista_ingredientes',
      comprar: () => get(IngredienteReceitaFacade).comprarIngredientes(INGREDIENTES),
      falta: 'Geleia de Amora 230g',
    },
    {
      como: 'a product',
      endereco: '/atualizar_item',
      comprar: () => get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: CESTA, quantidade: 4, tipo: 1 }, true),
    },
  ])('is empty if emptied while $como is on its way, and no message says "added"', async (linha) => {
    const { loja, feitos, carrinho_id } = await comCarrinho();
    // The spy also catches a message that has come and gone. The check of the page's text sees
    // just what is there at the end.
    const avisar = vi.spyOn(get(MessageService), 'openSuccessMessage');
    loja.ligar({ demorar: { [linha.endereco]: 2000 } });
    linha.comprar();
    await espero(() => expect(feitos(linha.endereco)).toHaveLength(1));
    // The delay of 2 seconds keeps the addition unanswered while the cart is deleted, so its late
    // answer must not bring products back.
    get(CarrinhoFacade).removerCarrinho(carrinho_id);
    // The recipe lacks a product, so its question has to be declined. The other rows have no
    // `falta` and skip this.
    if (linha.falta) await responder('Não, obrigado!', linha.falta);
    await tudoIgual(loja, {});
    expect(avisar).not.toHaveBeenCalled();
    expect(document.body.textContent).not.toContain('adicionados ao carrinho');
  });

  // Acts like a tap on plus or minus. It reads the current quantity and sends the new total: with
  // 2 breads, a difference of 1 sends 3, and -1 sends 1. The second argument is true only for an
  // increase.
  const tocarPao = async (diferenca: number) => {
    const { [PAO]: linha } = await agora(get(CarrinhoItensFacade).produtosNoCarrinho$);
    const { item_id, quantidade } = linha ?? expect.fail('no bread');
    const mudanca = { mercadoria_id: PAO, quantidade: quantidade + diferenca, tipo: 1, item_id };
    get(CarrinhoItensFacade).setItemCarrinho(mudanca, diferenca > 0);
  };

  it.each([
    {
      quando: 'while the store adds them',
      demorar: { '/incluir_compra_anterior': 500 },
      // Waiting for the request, not for its answer, puts the tap into the 500 ms in which the
      // store is still adding the products.
      esperar: ({ feitos }: Aberta) => espero(() => expect(feitos('/incluir_compra_anterior')).toHaveLength(1)),
    },
    {
      quando: 'before the lines are read again',
      demorar: { '/itens-completo': 2000 },
      // This message appears while the slow reading of the lines is still running, so the tap
      // falls between the addition and the new lines.
      esperar: () => vejo('Itens adicionados ao carrinho!'),
    },
  ])('holds the products of a repeated purchase, and what is tapped $quando', async ({ demorar, esperar }) => {
    const aberta = await comCarrinho();
    aberta.loja.ligar({ demorar });
    get(CompraFacade).repetirCompra(COMPRA_ANTIGA);
    await esperar(aberta);
    await tocarPao(1);
    // 13 breads are the 2 from the start, the 1 tapped and 10 from the purchase. A total of 3
    // would mean that the purchase was lost, and 12 that the tap was.
    await tudoIgual(aberta.loja, { [PAO]: 13, [CESTA]: 1 });
  });

  it('gets nothing from a purchase that could not be repeated, though bread was taken out before its turn', async () => {
    const { loja, feitos } = await comCarrinho();
    // The slow change of the basket makes the purchase wait for its turn. The bread is taken out
    // during that wait, before the purchase fails.
    loja.ligar({ falhar: { '/incluir_compra_anterior': [500] }, demorar: { '/atualizar_item': 500 } });
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: CESTA, quantidade: 2, tipo: 1 }, true);
    await espero(() => expect(feitos('/atualizar_item')).toHaveLength(1));
    get(CompraFacade).repetirCompra(COMPRA_ANTIGA);
    await tocarPao(-1);
    await vejo('Erro interno do servidor.');
    // Both changes of the customer's own must remain: the bread goes from 2 to 1 and the basket
    // from 1 to 2.
    await tudoIgual(loja, { [PAO]: 1, [CESTA]: 2 });
    expect(document.body.textContent).not.toContain('Itens adicionados ao carrinho!');
  });

  it('gets a purchase at the second press, though another device has changed the cart after a failure', async () => {
    const { loja, feitos } = await comCarrinho();
    const repetir = '/incluir_compra_anterior';
    loja.ligar({ falhar: { [repetir]: [500] } });
    get(CompraFacade).repetirCompra(COMPRA_ANTIGA);
    await vejo('Erro interno do servidor.');
    // Adds nine breads directly in the store, as another device would, so the cart known to the
    // app is out of date at the second press.
    loja.mundo.compras.incluir({ clienteId: ANA, sessaoId: '' }, CENTRO, [{ mercadoria_id: PAO, quantidade: 9 }]);
    get(CompraFacade).repetirCompra(COMPRA_ANTIGA);
    // One request is the failed one, the other belongs to the second press. A press that the app
    // swallowed would leave the count at 1.
    await espero(() => expect(feitos(repetir)).toHaveLength(2));
  });

  it('is shown in the store that the customer moved it to, though the answer to the move was lost', async () => {
    const { loja, norte } = await comCarrinho();
    // Two troubles in a row: the answer to the move is lost, and the next reading of the cart gets
    // a 404. So `moverPara` reports false although the store has moved the cart.
    loja.ligar({ perder: { '/alterar_centro_distribuicao': 1 }, falhar: { 'GET /carrinhos': [404] } });
    expect(await agora(get(MudancaDeLojaFacade).moverPara(CENTRO, norte))).toBe(false);
    await tudoIgual(loja, { [PAO]: 2, [CESTA]: 1 });
    expect((await agora(get(CdFacade).cd$)).id).toBe(NORTE);
    expect(document.body.textContent).not.toContain('Deseja manter seu último carrinho?');
  });

  it('says why it is empty, when the new store has none of its products', async () => {
    const { loja, norte } = await comCarrinho();
    const carrinho = loja.mundo.compras.carrinhos.do(DELA) ?? expect.fail('no cart');
    // Copies an existing line and swaps its product, which keeps the other fields of the line. The
    // cart then holds a single product that can't go along to `NORTE`.
    carrinho.linhas = carrinho.linhas.slice(0, 1).map((linha) => ({ ...linha, mercadoria_id: SO_NO_CENTRO }));
    get(MudancaDeLojaFacade).moverPara(CENTRO, norte).subscribe();
    await responder('Ok', 'não são vendidos na nova loja');
    await tudoIgual(loja, {});
  });

  it('is left behind for an autonomous store', async () => {
    const { loja, norte } = await comCarrinho();
    // The autonomous store is a copy of `norte` with another id and the flag set, so no such
    // centre has to be in the list that was read.
    get(MudancaDeLojaFacade)
      .moverPara(CENTRO, { ...norte, id: AUTONOMA, loja_autonoma: true })
      .subscribe();
    // The bread must be added after the switch, or it would land in the cart that stays behind.
    await ate(get(CdFacade).isLojaAutonoma$, Boolean);
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 1, tipo: 1 }, true);
    // One bread, and not three, shows that the 2 breads of the earlier cart weren't taken along.
    await tudoIgual(loja, { [PAO]: 1 });
  });

  // Turns a cart into an open purchase directly in the store. The app learns of it when it next
  // reads the purchase. Delivery type 11 is also used to pick the date, so that the two match.
  const criarCompra = ({ mundo }: LojaDemo, carrinho_id: number) =>
    mundo.compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, {
      ...{ carrinho_id, endereco_id: 501, tipo_entrega_id: 11, taxa_de_servico: 0 },
      data_entrega: agenda(11)[0]?.key ?? null,
    });

  // Gives the purchase a wallet payment created just now. The tests that use it expect the app to
  // leave such a purchase open. The cast is needed because just a few fields of a payment are
  // filled in.
  const comCodigoAberto = (compra: ReturnType<typeof criarCompra>) => {
    const codigo = { id: 1, carteira_digital: true, created: new Date().toISOString() };
    compra.compra_pagamentos = [codigo as CompraPagamento];
  };

  it("goes to no autonomous store while a wallet may still pay another device's purchase", async () => {
    const { loja, carrinho_id, feitos, norte } = await comCarrinho();
    const compra = criarCompra(loja, carrinho_id);
    comCodigoAberto(compra);
    const autonoma = { ...norte, id: AUTONOMA, loja_autonoma: true };
    expect(await agora(get(MudancaDeLojaFacade).moverPara(CENTRO, autonoma))).toBe(false);
    // The move is refused before anything is sent, so the store has no request for it.
    expect(feitos('/alterar_centro_distribuicao')).toEqual([]);
    expect(loja.mundo.compras.aberta(ANA)).toBe(compra);
  });

  it('shows its number of items in the navigation, unless it has become a purchase', async () => {
    const { loja, carrinho_id } = await comCarrinho();
    await abrirPagina('/menu');
    const navegacao = () => document.querySelector('qor-navigation-bar')?.textContent ?? '';
    // This wait also proves that the bar exists. If it were missing, its text would be '' and the
    // check for no digit below would succeed for the wrong reason.
    await espero(() => expect(navegacao()).toMatch(/\d/));
    criarCompra(loja, carrinho_id);
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await espero(() => expect(navegacao()).not.toMatch(/\d/));
  });

  it('gets its products back once when a purchase is given up after a new start, though an answer is lost', async () => {
    // Doesn't use `comCarrinho`, because here the purchase has to exist before the login, as it
    // does after a new start.
    const { loja } = await abrirLoja([importProvidersFrom(DesistirDaCompraModule)]);
    loja.ligar({ valor_minimo: 1, perder: { '/incluir_compra_anterior': 1 } });
    const { carrinho_id } = loja.mundo.compras.carrinhos.criar(DELA, CENTRO, [{ mercadoria_id: PAO, quantidade: 2 }]);
    const compra = criarCompra(loja, carrinho_id);
    await entrar(loja);
    await ate(get(CompraEmProcessoProviderFacade).compraGuardada$, Boolean);
    get(DesistirDaCompraFacade).recriarCarrinhoContinuarComprando(compra.id, 1, CENTRO);
    await naPagina('/resumo-compra');
    // The 2 breads come back through a request whose answer is lost. If the app simply repeated
    // that request, there would be 4.
    await tudoIgual(loja, { [PAO]: 2 });
    expect(loja.mundo.compras.todas).not.toContain(compra);
  });

  describe('when a visitor logs in who has an older cart', () => {
    /** Logs in with two breads in the visitor's cart, and three baskets in the customer's older cart. */
    const entrarComPaes = async (interruptores: Parameters<LojaDemo['ligar']>[0] = {}, centro = CENTRO) => {
      const { loja } = await abrirLoja();
      loja.ligar({ valor_minimo: 1 });
      // The older cart is put straight into the store, whereas the visitor's cart is filled
      // through the app. The app therefore knows nothing of the baskets before the login.
      loja.mundo.compras.carrinhos.criar(DELA, centro, [{ mercadoria_id: CESTA, quantidade: 3 }]);
      get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 2, tipo: 1 }, true);
      await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 2);
      await abrirPagina('/menu');
      // The switches are set after the visitor's cart has been filled, so they disturb the login
      // and what follows but not the preparation.
      loja.ligar(interruptores);
      await entrar(loja);
      return loja;
    };
    // What is left when the visitor's cart wins: its 2 breads and none of the older cart's 3
    // baskets.
    const PAES = { [PAO]: 2 };

    it("keeps the visitor's cart, though it could not be read before the login", async () => {
      const { loja } = await abrirLoja();
      loja.ligar({ valor_minimo: 1 });
      get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 2, tipo: 1 }, true);
      await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 2);
      loja.ligar({ falhar: { 'GET /carrinhos': 503 } });
      await iniciar(loja);
      // Makes sure that the reading has really failed before the store is repaired and the
      // customer logs in.
      await espero(() => expect(loja.recusas).not.toEqual([]));
      loja.ligar({ falhar: {} });
      await entrar(loja);
      await tudoIgual(loja, PAES);
    });

    it("keeps a visitor's first product, though the customer logs in before the cart is read again", async () => {
      const { loja } = await abrirLoja();
      loja.ligar({ valor_minimo: 1, demorar: { 'GET /carrinhos': 5000 } });
      get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 2, tipo: 1 }, true);
      // The message shows that the store has the bread, while the reading of the cart is still
      // held back by the delay of 5 seconds.
      await vejo('Item adicionado ao carrinho!');
      loja.ligar({ demorar: {} });
      await entrar(loja);
      await tudoIgual(loja, PAES);
    });

    it('ends no purchase that was made in another tab, where the same question was answered', async () => {
      const loja = await entrarComPaes();
      await vejo('já havia um carrinho');
      const { carrinhos } = loja.mundo.compras;
      const paes = carrinhos.do(`sessao ${localStorage.getItem('sessao-id')}`) ?? expect.fail('no cart');
      // Plays the other tab: the older cart is removed, the visitor's cart passes to the customer
      // and becomes a purchase, and the session id is dropped. The question in this tab is then
      // out of date, and answering it must not cancel that purchase.
      carrinhos.remover(carrinhos.do(DELA));
      paes.dono = DELA;
      const compra = criarCompra(loja, paes.carrinho_id);
      localStorage.removeItem('sessao-id');
      await responder('Excluir', 'já havia um carrinho');
      await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => !quantidade);
      expect(compra.status_cliente).not.toBe('Cancelada');
    });

    it('asks again after a new start, though the older cart is in another store', async () => {
      const loja = await entrarComPaes({}, NORTE);
      // Starts the app anew twice without answering, so the question has to survive more than one
      // start.
      for (let vez = 0; vez < 2; vez += 1) {
        await vejo('já havia um carrinho');
        await iniciar(loja);
      }
      await responder('Excluir', 'já havia um carrinho');
      // The older cart belongs to `NORTE`, so after it is deleted the app has to be in the centre
      // of the visitor's cart.
      await ate(get(CdFacade).cd$, ({ id }) => id === CENTRO);
      await tudoIgual(loja, PAES);
    });

    it('asks again when the customer leaves the older cart without a choice, and deletes that cart on "Excluir Carrinho"', async () => {
      const loja = await entrarComPaes();
      await responder('Ver itens do carrinho antigo');
      await naPagina('/carrinho-antigo');
      await espero(async () =>
        expect((await abrirPagina('/carrinho-antigo')).textContent).toContain('Manter Carrinho'),
      );
      // Leaving the older cart without an answer makes its page postpone the choice, which is why
      // the question appears again here.
      await abrirPagina('/carrinho');
      await responder('Ver itens do carrinho antigo');
      await naPagina('/carrinho-antigo');
      await apertar(await abrirPagina('/carrinho-antigo'), 'Excluir Carrinho');
      await responder('Excluir carrinho', 'Tem certeza');
      await tudoIgual(loja, PAES);
    });

    it('asks again when the customer goes elsewhere before the older cart is shown', async () => {
      const loja = await entrarComPaes();
      await vejo('já havia um carrinho');
      // Makes one navigation fail, as if the customer had gone elsewhere first. The older cart is
      // then never shown, so its page can't postpone the choice when it is left.
      vi.spyOn(get(Router), 'navigateByUrl').mockResolvedValueOnce(false);
      await responder('Ver itens do carrinho antigo');
      await abrirPagina('/carrinho');
      await responder('Excluir');
      await tudoIgual(loja, PAES);
    });

    it('asks only one question again, though the older cart is in another store', async () => {
      await entrarComPaes({}, NORTE);
      await responder('Ver itens do carrinho antigo');
      await vejo('Manter Carrinho', await abrirPagina('/carrinho-antigo'));
      await abrirPagina('/carrinho');
      await vejo('já havia um carrinho');
      // Gives a second dialog time to appear. Without the pause, the count could be taken too
      // early and miss it.
      await pausa(300);
      expect(document.querySelectorAll('qor-dialog')).toHaveLength(1);
    });

    // Starts the app again. By default all failures are switched off first; a test that wants them
    // to last passes its own switches.
    const comecarDeNovo = (loja: LojaDemo, interruptores = { falhar: {} }) => {
      loja.ligar(interruptores);
      return iniciar(loja);
    };
    const semParecer = { falhar: { '/situacao_carrinho': 500 } };
    // Three is the number of baskets, so this waits until the app shows the customer's older cart
    // instead of the visitor's 2 breads.
    const temCestas = () => ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 3);

    it.each([
      ['was looked at', {}, () => responder('Ver itens do carrinho antigo')],
      ['could not be compared', semParecer, temCestas],
    ])('asks again after a new start, when the older cart %s', async (_, interruptores, antes) => {
      const loja = await entrarComPaes(interruptores);
      await antes();
      await comecarDeNovo(loja);
      // After a new start the products of the older cart are gone, so the route's guard sends the
      // customer on to the current cart, where the question is asked.
      await abrirPagina('/carrinho-antigo');
      await naPagina('/carrinho');
      await responder('Excluir');
      await tudoIgual(loja, PAES);
    });

    it('asks as soon as the store can compare the carts, after a new start too', async () => {
      const loja = await entrarComPaes(semParecer);
      await temCestas();
      // Forgets the refusals from the login, so that the wait below can be ended only by one from
      // the new start.
      loja.recusas.length = 0;
      await comecarDeNovo(loja, semParecer);
      await espero(() => expect(loja.recusas.length).toBeGreaterThan(0));
      await temCestas();
      loja.ligar({ falhar: {} });
      // The store works again, but the app doesn't know that yet. This signal has to be enough to
      // make it compare the carts and ask.
      avisarDeVolta();
      await responder('Excluir');
      await tudoIgual(loja, PAES);
    });

    it("ends no purchase for the visitor's cart after a new start", async () => {
      const loja = await entrarComPaes(semParecer);
      const { carrinho_id = 0 } = await temCestas();
      const compra = criarCompra(loja, carrinho_id);
      await comecarDeNovo(loja);
      await ate(get(CompraEmProcessoProviderFacade).compraGuardada$, Boolean);
      // A wrongly ended purchase would disappear shortly after the start, so the test waits a
      // little before it looks.
      await pausa(300);
      expect(loja.mundo.compras.aberta(ANA)).toBe(compra);
    });

    it.each([
      ['the comparison', { perder: { '/situacao_carrinho': 1 } }],
      ['the choice', { perder: { '/sincroniza_carrinho': 1 } }],
    ])('keeps the chosen cart, though the answer to %s is lost', async (_, interruptores) => {
      const loja = await entrarComPaes(interruptores);
      await responder('Excluir');
      await tudoIgual(loja, PAES);
      expect(document.body.textContent).not.toContain('Favor tentar novamente');
    });

    /** Logs in with two breads in the visitor's cart, and three baskets in an open purchase of the customer. */
    const entrarComCompra = async (preparar: (compra: ReturnType<typeof criarCompra>) => void = () => undefined) => {
      const { loja, feitos } = await abrirLoja();
      const { compras } = loja.mundo;
      const { carrinho_id } = compras.carrinhos.criar(DELA, CENTRO, [{ mercadoria_id: CESTA, quantidade: 3 }]);
      const compra = criarCompra(loja, carrinho_id);
      // Runs before the login, so the app finds the purchase already prepared when it first reads
      // it.
      preparar(compra);
      get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 2, tipo: 1 }, true);
      await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 2);
      await abrirPagina('/menu');
      await entrar(loja);
      return { loja, feitos, compra };
    };

    it("ends an open purchase for the visitor's cart only if the customer agrees", async () => {
      const { loja, feitos, compra } = await entrarComCompra();
      await vejo('deseja continuar ou cancelar ela?');
      await pausa(300);
      // As long as the question is open, the purchase must still be there and no request to join
      // the carts may have been sent.
      expect([loja.mundo.compras.aberta(ANA), feitos('/sincroniza_carrinho')]).toEqual([compra, []]);
      await responder('Cancelar compra em processo');
      await espero(() => expect(loja.mundo.compras.aberta(ANA)).toBeUndefined());
      await tudoIgual(loja, PAES);
      // The app's saved copy has to go as well, or the app would still believe in a purchase that
      // the store has ended.
      expect(await agora(get(CompraEmProcessoProviderFacade).compraGuardada$)).toBeNull();
    });

    it("keeps both an open purchase and the visitor's cart, and asks no more until the purchase is paid", async () => {
      const { loja, compra } = await entrarComCompra();
      await ate(get(CompraEmProcessoProviderFacade).compraGuardada$, Boolean);
      await responder('Manter compra em processo');
      const pergunta = 'deseja continuar ou cancelar ela?';
      await espero(() => expect(document.body.textContent).not.toContain(pergunta));
      // Reading the carts again could bring the question back. The pause gives it time to do so
      // before the text is checked.
      get(CarrinhoFacade).getAllCarrinho();
      await pausa(300);
      expect(loja.mundo.compras.aberta(ANA)).toBe(compra);
      expect(document.body.textContent).not.toContain(pergunta);
      // The change happens in the store alone, so the app must read the purchase again before it
      // lets go of its saved copy.
      Object.assign(compra, { compra_status_id: 9 });
      get(CompraEmProcessoFacade).getCompraEmProcesso();
      await ate(get(CompraEmProcessoProviderFacade).compraGuardada$, (uma) => uma === null);
      await tudoIgual(loja, PAES);
    });

    it("ends no purchase for the visitor's cart that a wallet may still pay", async () => {
      const { loja, feitos, compra } = await entrarComCompra(comCodigoAberto);
      await responder('Cancelar compra em processo');
      await responder('Sim', 'Compra não finalizada');
      // Agreeing to cancel isn't enough here: the customer is led to the wallet's page, the
      // purchase stays open and the carts aren't joined.
      await naPagina('/pagamento/carteira-digital');
      expect(loja.mundo.compras.aberta(ANA)).toBe(compra);
      expect(feitos('/sincroniza_carrinho')).toEqual([]);
    });

    it.each([
      ['compare the carts', { '/situacao_carrinho': 500 }, avisarDeVolta],
      ['delete one of them', { '/sincroniza_carrinho': 500 }, () => abrirPagina('/carrinho')],
    ])("shows the customer's own cart until the store can %s, and asks then", async (_, falhar, voltar) => {
      const loja = await entrarComPaes({ falhar });
      // If the carts can't be compared, there is no question yet. Only in the second row is there
      // one to answer, and it is that answer which fails.
      if ('/sincroniza_carrinho' in falhar) await responder('Excluir');
      await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 3);
      loja.ligar({ falhar: {} });
      await voltar();
      await responder('Excluir');
      await tudoIgual(loja, PAES);
    });
  });

  it.each([
    {
      como: 'adds a product',
      mudar: ({ item_id }: Aberta) =>
        get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 3, tipo: 1, item_id }, true),
      campos: ['3'],
    },
    {
      como: 'removes a product',
      mudar: ({ item_id }: Aberta) => get(CarrinhoItensFacade).removerItemCarrinho(item_id),
      campos: [],
    },
    {
      como: 'empties the cart',
      mudar: ({ carrinho_id }: Aberta) => get(CarrinhoFacade).removerCarrinho(carrinho_id),
      campos: [],
    },
  ])('leaves the page after another device has bought it, once the customer $como', async ({ mudar, campos }) => {
    const aberta = await comCarrinho();
    const { carrinhos } = aberta.loja.mundo.compras;
    const pagina = await abrirPagina('/carrinho');
    const quantos = () => [
      ...pagina.querySelectorAll<HTMLInputElement>('qor-lista-produtos-selecionados qor-spin input'),
    ];
    // Both fields must be seen first. Otherwise the rows that expect an empty list could succeed
    // before the page has shown anything.
    await espero(() => expect(quantos()).toHaveLength(2));
    // Removes the cart from the store without telling the app, which still shows both products
    // when the customer makes the change.
    carrinhos.remover(carrinhos.do(DELA));
    mudar(aberta);
    await espero(() => {
      // After an addition only the 3 breads are left: the store starts a cart with them, and the
      // basket that was bought elsewhere must not come back.
      expect(quantos().map(({ value }) => value)).toEqual(campos);
      expect(pagina.textContent.includes('Seu carrinho está vazio.')).toBe(!campos.length);
    });
    expect(await agora(get(CarrinhoFacade).qtdItensCarrinho$)).toBe(Number(campos[0] ?? 0));
  });

  it('also after another device has changed it, as soon as a change on this device shows that', async () => {
    const { loja, item_id } = await comCarrinho();
    const pagina = await abrirPagina('/carrinho');
    await vejo('3 itens', pagina);
    const { carrinhos } = loja.mundo.compras;
    const carrinho = carrinhos.do(DELA) ?? expect.fail('no cart');
    // A quantity of 0 takes the basket out of the store's cart, while the page still shows it.
    carrinhos.mudar(carrinho, { mercadoria_id: CESTA, quantidade: 0 });
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 3, tipo: 1, item_id }, true);
    await espero(() => expect(pagina.textContent).not.toContain('Cesta Café da Manhã'));
    // The number alone would prove nothing, because 2 breads and a basket are 3 items just like 3
    // breads. The price shows that the sum was read again.
    await vejo(/3 itens.*R\$ 15,30/, pagina);
  });

  it.each([
    ['lines', 'GET /carrinhos/itens-completo'],
    ['sum', 'GET /carrinhos'],
  ])('or the page says that its %s could not be read, and shows it once the store answers', async (_, endereco) => {
    const { loja } = await abrirLoja();
    loja.ligar({ valor_minimo: 1, falhar: { [endereco]: 500 } });
    loja.mundo.compras.carrinhos.criar(DELA, CENTRO, [{ mercadoria_id: PAO, quantidade: 2 }]);
    await entrar(loja);
    const pagina = await abrirPagina('/carrinho');
    await vejo('Não foi possível carregar o carrinho.', pagina);
    // A cart that couldn't be read must not pass for an empty one, or the customer would think
    // that the products are lost.
    expect(pagina.textContent).not.toContain('Seu carrinho está vazio.');
    loja.ligar({ falhar: {} });
    avisarDeVolta();
    await vejo('Pão Francês', pagina);
    await tudoIgual(loja, { [PAO]: 2 });
  });

  it('or the page says once why it could not be read, however often the app tries', async () => {
    const { loja, feitos } = await abrirLoja();
    loja.ligar({ falhar: { 'GET /carrinhos': 503 } });
    await entrar(loja);
    const pagina = await abrirPagina('/carrinho');
    await vejo('Não foi possível carregar o carrinho.', pagina);
    // Lets the messages of the first failure pass before the spy is set, so that it counts only
    // what the later attempt says.
    await pausa(500);
    const ditas = vi.spyOn(get(MessageService), 'openErrorMessage');
    const leituras = feitos('/carrinhos').length;
    avisarDeVolta();
    await espero(() => expect(feitos('/carrinhos').length).toBeGreaterThan(leituras));
    // Waits until the new attempt has failed too. Without this, the spy could be checked before a
    // message was due.
    await ate(get(CarrinhoItensFacade).naoLido$, Boolean);
    expect(ditas).not.toHaveBeenCalled();
  });

  it('also after another device has moved it to another store, where a later change follows it', async () => {
    const { loja } = await abrirLoja();
    const carrinho = loja.mundo.compras.carrinhos.criar(DELA, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja);
    const pagina = await abrirPagina('/carrinho');
    await vejo('Pão Francês', pagina);
    // Moves the cart behind the app's back. The next change of the bread is what shows the app
    // that the cart is now in `NORTE`.
    carrinho.centro = NORTE;
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 2, tipo: 1 }, true);
    await ate(get(CdFacade).cd$, ({ id }) => id === NORTE);
    await ate(get(CarrinhoItensFacade).carrinhoLido$, ({ quantidade }) => quantidade > 0);
    await vejo('Seu carrinho mudou!', document.body);
    // Here the one cart has moved and the app follows it with a notice, so there is no choice
    // between carts to ask about.
    expect(document.body.textContent).not.toContain('em outra loja');
    await tudoIgual(loja, { [PAO]: 2 });
  });

  it('or the app asks once about a cart in another store, and waits for the answer', async () => {
    const { loja } = await abrirLoja();
    const { carrinhos } = loja.mundo.compras;
    carrinhos.criar(DELA, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja);
    await vejo('Pão Francês', await abrirPagina('/carrinho'));
    // Unlike the test above, this creates a second cart in the other centre, so there is something
    // to ask.
    carrinhos.criar(DELA, NORTE, [{ mercadoria_id: PAO, quantidade: 2 }]);
    get(CarrinhoFacade).getAllCarrinho();
    const perguntas = () =>
      [...document.querySelectorAll('qor-dialog')].filter(({ textContent }) => textContent.includes('em outra loja'));
    await espero(() => expect(perguntas()).toHaveLength(1));
    const [aberta] = perguntas();
    get(CarrinhoFacade).getAllCarrinho();
    await pausa(5000);
    expect(perguntas()).toHaveLength(1);
    // Compares the element itself: a dialog that was closed and opened again would also give a
    // count of 1, but it would not be the same one.
    expect(perguntas()[0] === aberta).toBe(true);
  });
});
