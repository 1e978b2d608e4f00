/*
 * Runs the app against a demo shop and checks which store ends up selected after a start, a login,
 * a refused move or the selection of an address. The tests switch faults and settings with
 * `loja.ligar`, change the shop's data through `loja.mundo`, and then wait until the facades show
 * the expected store. Switches and data have to be in place before the step whose requests they
 * influence, so the order of the lines matters.
 */
import { importProvidersFrom } from '@angular/core';
import { Router } from '@angular/router';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { MudancaDeLojaFacade } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.facade';
import { MudancaDeLojaModule } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.module';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CdGuard } from '@app/state/cart-checkout/centro-distribuicao/cd.guard';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { LojaSemEntregaService } from '@app/state/cart-checkout/endereco/loja-sem-entrega.service';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { agenda, criarLoja } from '@app/testing/demo-store';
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
  dispositivoNovo,
  entrar,
  escolherCentro,
  get,
  iniciar,
  NORTE,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

describe('the selected store', () => {
  // Covers both ways to miss the store: an error status, and an answer that arrives but contains
  // no store.
  it.each([{ falhar: { '/centros_distribuicoes/': 500 } }, { responder: { '/centros_distribuicoes/': {} } }])(
    'is asked for again when the start could not get it: %j',
    async (interruptores) => {
      dispositivoNovo();
      const loja = criarLoja();
      let pedidos = 0;
      // Counts answers, not requests, so a count above zero means that a faulty answer has already
      // gone out.
      loja.http.addHook(
        'onResponse',
        async ({ url }) => void (pedidos += Number(url.includes('/centros_distribuicoes/'))),
      );
      loja.ligar(interruptores);
      const pronto = iniciar(loja);
      await espero(() => expect(pedidos).toBeGreaterThan(0));
      // Ends the faults only after that first answer; otherwise the start might succeed at once
      // and no retry would be tested.
      loja.ligar({ falhar: {}, responder: {} });
      await pronto;
    },
  );

  // The `carrinho` in the refusal makes the effect ask the customer and then select the cart's
  // store. Without it, the refusal would merely be shown.
  it('becomes that of the cart, once the customer was told that the cart is elsewhere', async () => {
    const { loja } = await abrirLoja([importProvidersFrom(MudancaDeLojaModule)]);
    await entrar(loja);
    const recusa = { message: 'Seu carrinho está na Loja Norte.', carrinho: { centro_distribuicao_id: NORTE } };
    loja.ligar({ responder: { '/alterar_centro_distribuicao': { success: false, error: recusa } } });
    get(MudancaDeLojaFacade)
      .moverPara(CENTRO, { id: AUTONOMA } as CentroDistribuicao)
      .subscribe();
    // Created after the login, so that the login can't find this cart and select Loja Norte by
    // itself.
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, NORTE, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await responder('Ok, entendi', recusa.message);
    await ate(get(CdFacade).cd$, ({ id }) => id === NORTE);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 1);
  });

  it('is the only one that delivers to the main address, even if that could not be read at first', async () => {
    const { loja } = await abrirLoja();
    // Makes the address with this postcode the main one and takes that mark from the others.
    for (const endereco of loja.mundo.conta.cadastro(ANA).enderecos) endereco.principal = endereco.cep === '02002000';
    loja.ligar({ falhar: { '/centros_distribuicoes/cep/': 503 } });
    await entrar(loja);
    // Waits for a refusal before the fault ends, so that the first lookup has really failed.
    await espero(() => expect(loja.recusas).not.toEqual([]));
    loja.ligar({ falhar: {} });
    // Gives waiting requests frequent chances to try again, so the test needn't sit through their
    // delays.
    const chances = setInterval(avisarDeVolta, 50);
    onTestFinished(() => clearInterval(chances));
    await ate(get(CdFacade).cd$, ({ id }) => id === NORTE);
  });

  // The purchase is created after the app has opened but before the login, so a store is already
  // selected when the app learns of the purchase.
  it('is that of the purchase in process, not the one that was selected when the app started', async () => {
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

  // The key in the device's storage contains the branch id, so a store remembered for one branch
  // isn't found for another. An autonomous store is never written there, which leaves Loja Norte
  // in place. The default store is written once it is confirmed, and so replaces Loja Norte. A 404
  // is a clear refusal: the remembered store is forgotten and the default is used.
  it.each([
    { caso: 'that was chosen last', deixadas: [NORTE], espera: NORTE },
    { caso: 'that was chosen before an autonomous one', deixadas: [NORTE, AUTONOMA], espera: NORTE },
    {
      caso: 'that was chosen last, also if it is the default',
      deixadas: [NORTE, CENTRO],
      espera: CENTRO,
      filial: { id: 1 },
    },
    {
      caso: 'that is the default, if the last one belongs to another branch',
      deixadas: [NORTE],
      espera: CENTRO,
      filial: { id: 2 },
    },
    { caso: 'that is the default, if the last one has closed', deixadas: [NORTE], espera: CENTRO, fechada: true },
  ])('is, when the app starts, the one $caso', async ({ deixadas, espera, filial = {}, fechada }) => {
    const { loja } = await abrirLoja();
    for (const deixada of deixadas) {
      await escolherCentro(deixada);
      // Without a confirmation, the default store wouldn't be remembered.
      get(CdFacade).confirmarCd();
    }
    loja.ligar({ filial, falhar: fechada ? { [`/centros_distribuicoes/${NORTE}`]: 404 } : {} });
    await iniciar(loja);
    expect((await agora(get(CdFacade).cd$)).id).toBe(espera);
    // Even the closed store causes no message: its failure is swallowed, and the default store is
    // read in the same attempt.
    expect(document.querySelector('qor-message')).toBeNull();
  });

  it('is still the remembered one after failed requests, and is not forgotten while only the default can be read', async () => {
    const { loja } = await abrirLoja();
    await escolherCentro(NORTE);
    // Cuts short the waits between attempts, which would otherwise last 1, 2, 4 seconds and so on.
    const chances = setInterval(avisarDeVolta, 20);
    onTestFinished(() => clearInterval(chances));
    // Starts the app while the given stores answer 503, and returns the id of the store it
    // selects. Without arguments, nothing fails.
    const abrir = async (...semResposta: number[]) => {
      loja.ligar({ falhar: Object.fromEntries(semResposta.map((id) => [`/centros_distribuicoes/${id}`, 503])) });
      await iniciar(loja);
      return (await agora(get(CdFacade).cd$)).id;
    };
    // Not awaited, because the start can't select a store while both fail.
    const aberta = abrir(NORTE, CENTRO);
    // One attempt asks for the remembered store and then the default, so 21 refusals of these two
    // take about eleven attempts, far beyond the third, which shows the failure to the customer.
    await espero(() => expect(loja.recusas.length).toBeGreaterThan(20)); // the app never gives up
    loja.ligar({ falhar: { [`/centros_distribuicoes/${CENTRO}`]: 503 } });
    expect(await aberta).toBe(NORTE);
    // The default store is selected but not confirmed, so it doesn't overwrite the remembered one.
    // A 503 doesn't make the app forget it either, as the next start proves.
    expect(await abrir(NORTE)).toBe(CENTRO);
    expect(await abrir()).toBe(NORTE);
  });

  it('has to be chosen once by a visitor, and again when it has closed', async () => {
    const { loja } = await abrirLoja();
    // The guard demands a choice only if both parameters are true.
    loja.ligar({ parametros: { multiplos_cds: true, selecao_cd_obrigatorio: true } });
    const busca = '/busca?termo=arroz';
    // The guard passes on the whole address, including its query:
    // `redirectTo=%2Fbusca%3Ftermo%3Darroz`.
    const escolha = `/entrega-retirada?redirectTo=${encodeURIComponent(busca)}`;
    const abrir = async () => {
      await iniciar(loja);
      // Has to follow the start, since it configures the router of the app just started. The
      // second route accepts the page to which the guard redirects.
      get(Router).resetConfig([
        { path: 'busca', canActivate: [CdGuard], children: [] },
        { path: '**', children: [] },
      ]);
      await get(Router).navigateByUrl(busca);
      return get(Router).url;
    };
    expect(await abrir()).toBe(escolha);
    get(CdFacade).confirmarCd();
    expect(await abrir()).toBe(busca);
    // The remembered store now answers 404, so the start falls back to another default. That one
    // is merely a suggestion, and the guard asks again.
    loja.ligar({ filial: { centro_distribuicao_padrao_id: NORTE }, falhar: { '/centros_distribuicoes/1': 404 } });
    expect(await abrir()).toBe(escolha);
  });

  it('can be any store where customers pick up their purchases, but not the one that sells only by telephone', async () => {
    await abrirLoja();
    const pagina = await abrirPagina('/entrega-retirada');
    await apertar(document.body, 'Fechar');
    await apertar(pagina, /^Retira/);
    // The pattern also requires this order of the stores.
    await vejo(/Loja Centro.*Loja Norte.*Loja Sul/, pagina);
    expect(pagina.textContent).not.toContain('Televendas');
  });

  // The second case refuses the store three times before it can be read.
  it.each([
    { como: '', falhar: {} },
    {
      como: ', and even if that store can not be read at first',
      falhar: { [`/centros_distribuicoes/${NORTE}`]: [503, 503, 503] },
    },
  ])("is that of the customer's only cart, even if another device has filled it$como", async ({ falhar }) => {
    const { loja } = await abrirLoja();
    loja.ligar({ falhar });
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, NORTE, [{ mercadoria_id: PAO, quantidade: 2 }]);
    await entrar(loja);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 2);
    expect((await agora(get(CdFacade).cd$)).id).toBe(NORTE);
    // The customer isn't asked about a cart elsewhere, unlike in the next test with the autonomous
    // store.
    expect(document.body.textContent).not.toContain('em outra loja');
  });

  it('is an autonomous one again if the customer has a cart there and keeps it', async () => {
    const { loja } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, AUTONOMA, [{ mercadoria_id: PAO, quantidade: 2 }]);
    await entrar(loja);
    await responder('Ver itens do carrinho', 'em outra loja');
    await apertar(await abrirPagina('/carrinho-antigo'), 'Manter Carrinho');
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 2);
    expect((await agora(get(CdFacade).cd$)).id).toBe(AUTONOMA);
  });

  describe('for an address that the app has selected', () => {
    /** Logs Ana in. She has a single address, to which only Loja Norte delivers. */
    const comAna = async (noCarrinho: number, isEntrega = true) => {
      const { loja, feitos } = await abrirLoja();
      const cadastro = loja.mundo.conta.cadastro(ANA);
      cadastro.enderecos = cadastro.enderecos.filter(({ id }) => id === 502);
      const linhas = noCarrinho ? [{ mercadoria_id: PAO, quantidade: noCarrinho }] : [];
      // Creates a cart at Loja Centro even for 0 products; it then has no lines.
      loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, linhas);
      // Set before the login, so that the choice between delivery and pick-up is known when the
      // address gets selected.
      get(TipoEntregaFacade).setFormaEntrega(isEntrega);
      await entrar(loja);
      get(EnderecoFacade).getEnderecosEntrega();
      await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
      return feitos;
    };

    it('is one that delivers there, which is asked for once', async () => {
      const feitos = await comAna(0);
      await ate(get(CdFacade).cd$, ({ id }) => id === NORTE);
      // Leaves time for a second request, which the count below would otherwise miss.
      await pausa(50);
      expect(feitos('/cep/02002000/entrega')).toHaveLength(1);
    });

    it('stays that of the cart until the cart is empty', async () => {
      await comAna(1);
      const { carrinho_id = 0 } = await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 1);
      // Once this name appears, the app knows that Loja Centro doesn't deliver there. Checking the
      // store earlier would prove nothing, as it might still change.
      await ate(get(LojaSemEntregaService).nome$, (nome) => nome === 'Loja Centro');
      expect((await agora(get(CdFacade).cd$)).id).toBe(CENTRO);
      get(CarrinhoFacade).removerCarrinho(carrinho_id);
      await ate(get(CdFacade).cd$, ({ id }) => id === NORTE);
    });

    it('stays the same for a pick-up', async () => {
      await comAna(0, false);
      await ate(get(CarrinhoFacade).carrinho$, () => true);
      // A change that must not happen can't be awaited, so the test gives it time to occur.
      await pausa(50);
      expect((await agora(get(CdFacade).cd$)).id).toBe(CENTRO);
    });
  });
});
