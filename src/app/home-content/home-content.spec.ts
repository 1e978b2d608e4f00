/*
 * Visits the store's own pages, the freight simulator, the contact page and both home pages the
 * way a customer would. Every test starts a shop with `abrirLoja`, directly or through
 * `abrirHome`, then opens pages by URL and presses or types by visible text. The `ligar` switches
 * make the simulated server fail, delay or change its answers, and they must be set before the
 * step that sends the request. Results are read from the page, the URL, the facades and the
 * recorded requests: `feitos` gives their addresses, `enviados` their bodies.
 */
import { Location } from '@angular/common';
import { Router } from '@angular/router';
import { InAppBrowser } from '@app/core/native/in-app-browser';
import { AddToListContainerService } from '@app/lists-recipes/add-to-list/add-to-list.container.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { browserPlugin } from '@app/testing/browser-plugin';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  digitar,
  entrar,
  get,
  iniciar,
  naPagina,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * Used for checks that must also cover what lies outside the element returned by `abrirPagina`,
 * for example after that page was left.
 */
const corpo = document.body;

describe("the store's own pages", () => {
  it('open from a list, some of them in the browser', async () => {
    // Replaced before the first press, so that no real browser window opens and the calls can be
    // counted.
    const abrir = vi.spyOn(await browserPlugin(InAppBrowser), 'open').mockResolvedValue();
    await abrirLoja();
    for (const [titulo, url] of [
      ['Sobre', '/sobre'],
      ['Simulador de Frete', '/institucional/simulador-de-frete'],
      ['Áreas & Horários', '/institucional/pagina/areas-&-horarios'],
      ['Trabalhe Conosco', '/institucional'],
    ] as const) {
      // The list is opened anew in each round because the previous press may have left it.
      // 'Trabalhe Conosco' is expected to stay on `/institucional`, since it opens in the browser.
      const lista = await abrirPagina('/institucional');
      await apertar(lista, titulo);
      await naPagina(url);
      expect(lista.textContent).not.toContain('Só no Site');
    }
    // Exactly one call for four presses also shows that the other three entries stayed inside the
    // app.
    expect(abrir).toHaveBeenCalledExactlyOnceWith({ url: 'https://mercado-demo.example/vagas' });
  });

  it('have a back button even if the page doesn’t exist', async () => {
    await abrirLoja();
    // Gives the back button a page to return to.
    await abrirPagina('/menu');
    await apertar(await abrirPagina('/institucional/pagina/antiga'), 'Voltar');
    await naPagina('/menu');
  });

  it('show their text without scripts, and load their own banners on each visit', async () => {
    const { feitos } = await abrirLoja();
    const pagina = await abrirPagina('/institucional/pagina/areas-&-horarios');
    // Waiting for the text first matters: the negative check below would say little about an
    // article that is still empty.
    await vejo('Pedido mínimo', pagina);
    // The quote before `javascript` limits that part of the pattern to the start of an attribute's
    // value, so the plain word in a text would be allowed.
    expect(pagina.querySelector('article')?.innerHTML).not.toMatch(/<script|onerror|onclick|"javascript/);
    await abrirPagina('/institucional/pagina/quem-somos');
    await abrirPagina('/institucional/pagina/areas-&-horarios');
    // Takes whatever follows `slug=` and decodes it, so `areas-%26-horarios` becomes
    // `areas-&-horarios`. The slug must be the last parameter of the address for this comparison
    // to work.
    const slugs = () => feitos('paginasexibidas').map((pedido) => decodeURIComponent(pedido.split('slug=')[1] ?? ''));
    // The first slug appears twice because returning to a page must request its banners again, not
    // reuse those of the first visit.
    await espero(() => expect(slugs()).toEqual(['areas-&-horarios', 'quem-somos', 'areas-&-horarios']));
  });

  it('show their content while the banners are still loading', async () => {
    const { loja } = await abrirLoja();
    // The delay is long enough to keep the banners pending through both visits.
    loja.ligar({ demorar: { 'paginas-institucionais': 60_000 } });
    await vejo('Pedido mínimo', await abrirPagina('/institucional/pagina/areas-&-horarios'));
    await vejo('Calcular', await abrirPagina('/institucional/simulador-de-frete'));
    // Still null, which confirms that the texts above appeared before any banners had arrived.
    expect(await agora(get(BannerFacade).bannersInstitucionais$)).toBeNull();
  });
});

describe('the freight simulator', () => {
  // Reduces each card to one line of text. `\s` also matches the non-breaking space that currency
  // formatting puts after "R$", so the expected texts can use ordinary spaces.
  const cartoes = (pagina: HTMLElement) =>
    [...pagina.querySelectorAll('qor-selectable-card')].map(({ textContent }) =>
      textContent.replace(/\s+/g, ' ').trim(),
    );
  // Returns after the press without waiting for an answer; callers wait for the result they
  // expect.
  const calcular = async (pagina: HTMLElement, cep: string) => {
    await digitar(pagina, 'CEP', cep);
    await apertar(pagina, 'Calcular');
  };

  it('lists what deliveries and a pick-up cost, and doesn’t change the current choice of a pick-up', async () => {
    const { feitos } = await abrirLoja();
    // Chooses a pick-up before the simulation. The last check of the test reads the same choice,
    // to show that calculating and filtering didn't touch it.
    get(TipoEntregaFacade).setFormaEntrega(false);
    const pagina = await abrirPagina('/institucional/simulador-de-frete');
    await calcular(pagina, '0131');
    await vejo('CEP inválido');
    await calcular(pagina, '01310100');
    const entregas = ['Entrega agendada Itens ilimitados | R$ 7,90', 'Entrega expressa Limite de 5 itens | R$ 19,90'];
    const retirada = 'Retirada Itens ilimitados | Apenas Retirada';
    await espero(() => expect(cartoes(pagina)).toEqual([...entregas, retirada]));
    // A single request, for the complete CEP: the four digits '0131' were refused on the page and
    // never sent.
    expect(feitos('calcular_frete_cep')).toEqual([expect.stringContaining('/cep/01310100')]);

    // The two buttons act as toggles. 'Retirada' alone leaves the pick-up; pressing 'Entrega' adds
    // the deliveries, and pressing 'Retirada' again removes the pick-up, so only the two
    // deliveries remain.
    await apertar(pagina, 'Retirada');
    await espero(() => expect(cartoes(pagina)).toEqual([retirada]));
    await apertar(pagina, 'Entrega');
    await apertar(pagina, 'Retirada');
    await espero(() => expect(cartoes(pagina)).toEqual(entregas));

    await calcular(pagina, '01001000');
    await vejo('Entrega Grátis');
    await apertar(pagina, 'Limpar Busca');
    await espero(() => expect(cartoes(pagina)).toEqual([]));
    expect(await agora(get(TipoEntregaFacade).isEntrega$)).toBe(false);
  });

  it('says that nothing is delivered to a CEP, but not after a failure, nor after the page was left', async () => {
    const { loja } = await abrirLoja();
    const pagina = await abrirPagina('/institucional/simulador-de-frete');
    await calcular(pagina, '05005000');
    await responder('Ok, entendi', 'Atenção');
    // A 422 is expected to open the same dialog as a CEP without deliveries, whereas the 503
    // further down counts as a failure and shows a message instead.
    loja.ligar({ falhar: { calcular_frete_cep: 422 } });
    // The old dialog must be gone first, or the next `responder` could answer it instead of the
    // new one.
    await espero(() => expect(document.querySelector('qor-dialog')).toBeNull());
    await calcular(pagina, '01310100');
    await responder('Ok, entendi', 'Atenção');
    await espero(() => expect(document.querySelector('qor-dialog')).toBeNull());
    loja.ligar({ falhar: { calcular_frete_cep: 503 } });
    // Removes a message that may be left over, so that the one awaited below belongs to this
    // failure.
    document.querySelector('qor-message')?.remove();
    await calcular(pagina, '01310100');
    await espero(() => expect(document.querySelector('qor-message')).not.toBeNull());
    // Checked only once the message is there, when the failure has been handled; an earlier check
    // could pass too soon.
    expect(document.querySelector('qor-dialog')).toBeNull();

    // The answer arrives after the customer has left the page and come back: it must not open a dialog.
    loja.ligar({ demorar: { calcular_frete_cep: 1500 } });
    await calcular(pagina, '05005000');
    await abrirPagina('/sobre');
    await abrirPagina('/institucional/simulador-de-frete');
    // Longer than the delay of 1500, so the answer is due before the check.
    await pausa(1600);
    expect(document.querySelector('qor-dialog')).toBeNull();
  });
});

describe('the contact page', () => {
  // Pairs each card's text with its link. The selectors rely on the `.texto` class and the `a`
  // element in the template of `ContatoCardComponent`; a card without a link gives undefined as
  // its second value.
  const links = (pagina: HTMLElement) =>
    [...pagina.querySelectorAll('qor-contato-card')].map((cartao) => [
      cartao.querySelector('.texto')?.textContent.trim(),
      cartao.querySelector('a')?.getAttribute('href'),
    ]);
  /** Chooses an option of the field `rotulo` by the first letter of the option (`key`). */
  const escolher = (pagina: HTMLElement, rotulo: string, key: string) =>
    espero(() => {
      const campo = pagina.querySelector<HTMLInputElement>(`[aria-label="${rotulo}"]`);
      // The key is sent again on each attempt of `espero`, because the options may still be
      // loading when the first one arrives.
      campo?.dispatchEvent(new KeyboardEvent('keydown', { key }));
      expect(campo?.value).toBeTruthy();
    });

  it('shows the contacts of the selected store, and instead of missing ones those of the `filial`', async () => {
    await abrirLoja();
    const pagina = await abrirPagina('/fale-conosco');
    await espero(() =>
      expect(links(pagina)).toEqual([
        ['loja1@mercado-demo.example', 'mailto:loja1@mercado-demo.example'],
        ['(11) 3333-4444', 'tel:1133334444'],
        [
          '(11) 98765-0001',
          'https://conversa.example/5511987650001?text=Olá!%20Preciso%20de%20ajuda%20com%20a%20minha%20compra.',
        ],
      ]),
    );

    // Keeps the rest of the store and replaces only its contacts. E-mail and WhatsApp number are
    // left out, so the second expectation takes those two from the `filial` and the phone and
    // message from here.
    const cd = await agora(get(CdFacade).cd$);
    // The phone has 11 digits, one more than '(11) 3333-4444', so it must stay unformatted. In the
    // message, spaces, "&" and "#" become %20, %26 and %23, while the existing "%25" must not be
    // encoded a second time.
    const relacionamento_cliente = { telefone: '0800 770 1234', mensagem_whatsapp: 'Pão & leite #1 100%25' };
    get(CdFacade).setCentroDistribuicaoSelecionado({ ...cd, relacionamento_cliente });
    await espero(() =>
      expect(links(pagina)).toEqual([
        ['sac@mercado-demo.example', 'mailto:sac@mercado-demo.example'],
        ['0800 770 1234', 'tel:08007701234'],
        ['(11) 98765-0000', 'https://conversa.example/5511987650000?text=Pão%20%26%20leite%20%231%20100%25'],
      ]),
    );
  });

  it("sends a visitor's message, and keeps its text if it is refused", async () => {
    const { loja, enviados } = await abrirLoja();
    const pagina = await abrirPagina('/fale-conosco');
    await apertar(pagina, 'Mensagem');
    await escolher(pagina, 'ASSUNTO*', 'E');
    await digitar(pagina, 'NOME', 'Rui');
    await digitar(pagina, 'E-MAIL', 'rui@casa');
    const texto = await digitar(pagina, 'MENSAGEM', 'Faltou o pão');
    await apertar(pagina, 'Enviar Mensagem');
    await vejo('E-mail inválido');
    await digitar(pagina, 'E-MAIL', 'rui@casa.example');
    await digitar(pagina, 'TELEFONE', '1133334444');
    // Nothing was sent yet: the incomplete address was stopped by the form itself.
    expect(enviados('painel-mensagens')).toEqual([]);

    loja.ligar({ responder: { 'painel-mensagens': { success: false, message: 'Tente amanhã' } } });
    await apertar(pagina, 'Enviar Mensagem');
    await vejo('Tente amanhã');
    // A refusal must neither clear the text nor open the dialog that confirms a success.
    expect([texto.value, document.querySelector('qor-dialog')]).toEqual(['Faltou o pão', null]);
    loja.ligar({ responder: {} });
    await apertar(pagina, 'Enviar Mensagem');
    await responder('Ok', 'Sua mensagem foi enviada com sucesso!');
    // Looks at the last body because the refused attempt was sent too. A message without a linked
    // purchase carries an empty `compra_id`.
    expect(enviados('painel-mensagens').at(-1)).toEqual({
      assunto_id: 1,
      mensagem: 'Faltou o pão',
      compra_id: '',
      nome: 'Rui',
      email: 'rui@casa.example',
      telefone: '1133334444',
      realizado: 'C',
      tipo_painel_mensagem_id: 1,
    });
  });

  it('shows the answer to a message even if the customer has left the page', async () => {
    const { loja } = await abrirLoja();
    await entrar(loja, ANA);
    // One round fails and the other succeeds, since both outcomes must reach a customer who is
    // already elsewhere. The empty object in the second round clears the failure of the first.
    for (const [falhar, dito] of [
      [{ 'painel-mensagens': 400 }, 'Falha encenada'],
      [{}, 'Sua mensagem foi enviada com sucesso!'],
    ] as const) {
      // Puts `/ofertas` into the history, so that `back` below has a known destination.
      await abrirPagina('/ofertas');
      const pagina = await abrirPagina('/fale-conosco');
      await apertar(pagina, 'Mensagem');
      await escolher(pagina, 'ASSUNTO*', 'E');
      await digitar(pagina, 'MENSAGEM', 'Faltou o pão');
      loja.ligar({ falhar, demorar: { 'painel-mensagens': 400 } });
      await apertar(pagina, 'Enviar Mensagem');
      get(Location).back();
      await naPagina('/ofertas');
      // Shows that the answer was still pending on arrival at `/ofertas`; without this check the
      // text might have appeared before the page was left.
      expect(corpo.textContent).not.toContain(dito);
      await vejo(dito);
    }
  });

  it('loads subjects and purchases again after a failure', async () => {
    const { loja } = await abrirLoja();
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/fale-conosco');
    // Both lists fail at once, and one press on 'Tentar novamente' must bring back both: a subject
    // and a purchase are chosen afterwards.
    loja.ligar({ falhar: { '/assuntos/': 500, '/compras/': 500 } });
    await apertar(pagina, 'Mensagem');
    await vejo('Não foi possível carregar todas as opções.', pagina);
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    await escolher(pagina, 'ASSUNTO*', 'E');
    await escolher(pagina, 'VINCULAR À COMPRA', '8');
    expect(pagina.textContent).not.toContain('Não foi possível');
  });

  it('sends the data of a customer who has logged in after typing, and a linked purchase', async () => {
    const { loja, enviados } = await abrirLoja();
    const pagina = await abrirPagina('/fale-conosco');
    await apertar(pagina, 'Mensagem');
    await digitar(pagina, 'MENSAGEM', 'Faltou o pão');
    await escolher(pagina, 'ASSUNTO*', 'E');
    await entrar(loja, ANA);
    // Comes back to the page after the login. The test goes on with the `pagina` from before it,
    // so the page must have been kept along with the typed text.
    await abrirPagina('/fale-conosco');
    await escolher(pagina, 'VINCULAR À COMPRA', '8');
    await apertar(pagina, 'Enviar Mensagem');
    await responder('Ok', 'sucesso');
    // The expected data comes from the simulated account, as the customer didn't type any of it
    // into the form.
    const { nome, email, telefone_celular } = loja.mundo.conta.cadastro(ANA).cliente;
    // Comparing the whole array also proves that the message was sent just once. A linked purchase
    // is sent as a number, not as the empty text of an unlinked message.
    expect(enviados('painel-mensagens')).toEqual([
      expect.objectContaining({
        ...{ cliente_id: ANA, nome, email, telefone: telefone_celular, mensagem: 'Faltou o pão' },
        compra_id: expect.any(Number) as number,
      }),
    ]);
  });
});

describe("the phone app's first page", () => {
  // `abrirLoja` has to come first, as it provides the `loja` whose switch is set. `iniciar` then
  // starts the app with the switch on, before `/home` is opened.
  const abrirHome = async () => {
    const aberta = await abrirLoja();
    aberta.loja.ligar({ exibe_home_omni: true });
    await iniciar(aberta.loja);
    return { ...aberta, pagina: await abrirPagina('/home') };
  };

  it('leads on from each kind of banner and title', async () => {
    const abrir = vi.spyOn(await browserPlugin(InAppBrowser), 'open').mockResolvedValue();
    await abrirHome();
    // The names cover several models of `BannerImagemComponent`, for example 'cafe' for a product
    // and 'receitas' for a recipe. 'churrasco' stays on `/home` because its link opens in the
    // browser. The patterns for titles are anchored with `^`, so a text that merely contains the
    // words doesn't match.
    for (const [nome, url] of [
      ['festival', '/ofertas-detalhes/9509'],
      ['hortifruti', '/institucional/pagina/quem-somos'],
      ['cafe', '/produto/9001/cesta-cafe-da-manha'],
      ['veganos', '/colecoes/301/produtos-veganos'],
      ['receitas', '/receita/501/arroz-de-domingo'],
      ['churrasco', '/home'],
      [/^Coleções/, '/colecoes'],
      [/^Inspire-se/, '/iframe/71'],
      [/^Fale conosco/, '/fale-conosco'],
    ] as const) {
      await apertar(await abrirPagina('/home'), nome);
      await naPagina(url);
    }
    expect(abrir).toHaveBeenCalledExactlyOnceWith({ url: 'https://mercado-demo.example/churrasco' });
  });

  it('lets a visitor log in before a page that needs it', async () => {
    const { loja, pagina } = await abrirHome();
    await apertar(pagina, 'clube');
    await responder('Ok', 'Você precisa estar logado');
    // The target is kept as an encoded parameter: `iframe%2F72` stands for `iframe/72`, the page
    // that the same banner opens after the login.
    await naPagina('/login?redirectTo=iframe%2F72');
    await entrar(loja, ANA);
    await apertar(await abrirPagina('/home'), 'clube');
    await naPagina('/iframe/72');
  });

  it('loads again on each visit, and after a failure', async () => {
    const { loja, pagina, feitos } = await abrirHome();
    await vejo('Destaques', pagina);
    expect(feitos('/omnichannel/home')).toHaveLength(1);
    await abrirPagina('/menu');

    // Set while another page is open, so that the return to `/home` is what fails. The content of
    // the first visit must then disappear, not stay beside the error.
    loja.ligar({ falhar: { '/omnichannel/home': 422 } });
    await abrirPagina('/home');
    await vejo('Não foi possível carregar a página.', pagina);
    expect(pagina.textContent).not.toContain('Destaques');
    // Search must remain usable while the page shows its error.
    await apertar(pagina, 'Buscar');
    await naPagina('/busca');
    await abrirPagina('/home');
    await vejo('Não foi possível carregar a página.', pagina);
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    await vejo('Destaques', pagina);
    // One request for the first visit, two for the failed returns from `/menu` and `/busca`, and
    // one for the press on 'Tentar novamente'.
    expect(feitos('/omnichannel/home')).toHaveLength(4);
  });

  it("shows a customer's cashback after the login, and hides it after the logout", async () => {
    const { loja, pagina, feitos } = await abrirHome();
    await vejo('Destaques', pagina);
    // A visitor gets neither the element nor a request for a balance.
    expect([pagina.querySelector('qor-cashback'), feitos('cashback/saldo')]).toEqual([null, []]);
    await entrar(loja, ANA);
    // The non-breaking space is written out here because, unlike in `cartoes`, the text isn't
    // normalised by the test.
    await vejo('R$\u00a030,00', pagina);
    expect(feitos('cashback/saldo')).toHaveLength(1);
    get(ClienteFacade).logout();
    // Waits until the state has no customer any more before looking for the effect on the page.
    await ate(get(ClienteFacade).cliente$, (cliente) => !cliente);
    await espero(() => expect(corpo.querySelector('qor-cashback')).toBeNull());
  });
});

describe('the home of the shop', () => {
  it('loads everything again without a press after a gap of the network', async () => {
    const { loja, feitos } = await abrirLoja();
    await entrar(loja, ANA);
    // Accepts the first value, whatever it is, so the cart has answered before the failures begin.
    await ate(get(CarrinhoFacade).carrinho$, () => true);
    loja.ligar({ falhar: { '/centro_distribuicao/': 503 } });
    const pagina = await abrirPagina('/loja');
    // A second request while the failure is still switched on shows that the page retries by
    // itself. The switch is cleared only after that.
    await espero(() => expect(feitos('/mais_vendidos').length).toBeGreaterThan(1));
    loja.ligar({ falhar: {} });
    for (const parte of ['Para quem cozinha', 'Destaques', 'Favoritos', 'Mais Vendidos', 'Hortifrúti']) {
      await vejo(parte, pagina);
    }
    expect(corpo.querySelector('qor-message')).toBeNull();
  });

  it('leads on from each section', async () => {
    await abrirLoja();
    for (const [secao, nome, url] of [
      ['Bebidas', 'Bebidas', '/departamentos/bebidas'],
      ['Para quem cozinha', 'Mais Produtos', '/vitrines/403'],
      ['Destaques', 'Mais Produtos', '/destaques'],
      ['Mais Vendidos', 'Mais Produtos', '/mais-vendidos'],
    ] as const) {
      const pagina = await abrirPagina('/loja');
      // `expect.fail` throws while the section is missing, which makes `espero` try again until it
      // has loaded. The press is then limited to this section, as several of them have a 'Mais
      // Produtos'.
      const parte = await espero(() => {
        const partes = [...pagina.querySelectorAll<HTMLElement>('qor-carousel-category, qor-carousel-product')];
        return partes.find(({ textContent }) => textContent.includes(secao)) ?? expect.fail(secao);
      });
      await apertar(parte, nome);
      await naPagina(url);
    }
  });

  it('sends a visitor who would add a product to a list to the login, without the window for lists', async () => {
    await abrirLoja();
    // The spy calls the real method. Waiting for `toHaveResolved` puts the checks after its end,
    // when a window for lists would have had its chance to open.
    const adicionar = vi.spyOn(get(AddToListContainerService), 'adicionarNaLista');
    await apertar(await abrirPagina('/loja'), 'Adicionar à lista');
    await espero(() => expect(adicionar).toHaveResolved());
    expect(get(Router).url).toBe('/login');
    expect(corpo.querySelector('qor-add-to-list')).toBeNull();
  });

  it('says that no products could be read, and loads them again after a press', async () => {
    const { loja } = await abrirLoja();
    // Unlike the 503 in the test of the network gap, a 422 is expected to leave the page waiting
    // for a press.
    loja.ligar({ falhar: { '/vitrines/': 422, '/produtos': 422 } });
    const pagina = await abrirPagina('/loja');
    await vejo('Não foi possível carregar os produtos.', pagina);
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    await vejo('Destaques', pagina);
    await vejo('Mais Vendidos', pagina);
    expect(pagina.textContent).not.toContain('Não foi possível');
  });

  // `caso` names the test and `isEntrega` is the expected choice, false by default. The remaining
  // fields go to `ligar` as they are. Only a clear "not served" may change the choice; a failed
  // question must leave the delivery in place.
  it.each([
    {
      caso: 'the store says so',
      responder: { '/consultar/cep/': { data: { cepAtendido: false } } },
    },
    { caso: 'not if the store can’t be asked', falhar: { '/consultar/cep/': 500 }, isEntrega: true },
  ])(
    'changes to a pick-up if nothing is delivered to the customer: $caso',
    async ({ isEntrega = false, caso: _, ...interruptores }) => {
      const { loja, feitos } = await abrirLoja();
      loja.ligar(interruptores);
      await abrirPagina('/loja');
      await entrar(loja, ANA);
      await espero(() => expect(feitos('/consultar/cep/')).not.toEqual([]));
      // In the case that expects no change there is nothing to wait for, so the app gets a short
      // time to react to the answer.
      await pausa(100);
      expect(await agora(get(TipoEntregaFacade).isEntrega$)).toBe(isEntrega);
    },
  );
});
