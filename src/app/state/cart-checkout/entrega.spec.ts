/*
 * Drives the app through its facades against a demo store, and checks what becomes of the delivery
 * address, type and slot over logins, reloads, deletions and open purchases. A test usually puts a
 * cart into the demo store, logs in, asks for the types, and only then selects a type and a slot,
 * because each step needs the result of the one before. `ate` waits for a value that meets a
 * condition, `agora` takes the next one at hand, and `iniciar` stands for a reload.
 */
import { Router } from '@angular/router';
import { Subject } from 'rxjs';
import { type HorariosEntrega, TipoEntregaApiService } from '@app/core/api/clients/tipo-entrega-api.service';
import { IsApp } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type Endereco } from '@app/core/models/endereco';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ValidaEntregaService } from '@app/state/cart-checkout/tipo-entregas/valida-entrega.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { agenda } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  CENTRO,
  CLARA,
  entrar,
  get,
  iniciar,
  naPagina,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * The owner under which the demo store keeps Ana's cart. The tests create the cart under this name
 * before the login, so that the app finds it afterwards.
 */
const DONO = `cliente ${ANA}`;
/**
 * Ids of the two delivery types that the tests switch between. Ana is offered four types in all.
 */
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
    // The early return also narrows the type, so that `praia` counts as defined below.
    if (!praia) return expect.fail('no such address');
    enderecos.selectEnderecoEntrega(praia.id);

    // Nothing is saved without the subscription. The id 503 stays the same, so the reducer swaps
    // the address in place and the selected id finds it under its new title.
    enderecos.saveEndereco({ ...praia, titulo: 'Areia' }).subscribe();
    await ate(enderecos.enderecoEntrega$, (endereco) => endereco?.titulo === 'Areia');
    enderecos.deleteEndereco(503).subscribe();
    // With 503 gone, the selection has to move to the main address by itself. The wait is the
    // check: it can't end while another address is selected.
    await ate(enderecos.enderecoEntrega$, (endereco) => endereco?.principal === true);
    expect(loja.recusas).toEqual([]);
  });

  it('goes to the address with the CEP that was entered before the login, after a reload too', async () => {
    const { loja } = await abrirLoja();
    // The visitor's address has the id 0, so testing the id instead of the object skips it and
    // waits for one of the customer's own. The facade is fetched at each call, because the
    // function is used again after the reload.
    const endereco = () => ate(get(EnderecoFacade).enderecoEntrega$, (um) => Boolean(um?.id));
    get(EnderecoFacade).setEnderecoCep({ cep: '02002000' } as Endereco);
    loja.ligar({ demorar: { '/cliente/index': 100 } }); // a page may ask for addresses before the customer is known
    // Not awaited yet: the request for the addresses has to go out as soon as there is a token,
    // while the answer of `/cliente/index` is still held back.
    const entrando = entrar(loja);
    await espero(() => expect(get(ClienteTokenService).getToken()).not.toBe(''));
    get(EnderecoFacade).getEnderecosEntrega();
    expect((await endereco())?.id).toBe(502);
    await entrando;
    await iniciar(loja);
    expect((await endereco())?.id).toBe(502);
  });

  it('goes to the main address of several with the CEP that was entered before the login', async () => {
    const { loja } = await abrirLoja();
    const [antiga, nova] = loja.mundo.conta.cadastro(ANA).enderecos;
    // Both addresses get the same CEP, and only the second is the main one. A search that stopped
    // at the first match would give `antiga` and fail here.
    Object.assign(antiga ?? {}, { principal: false });
    Object.assign(nova ?? {}, { principal: true, cep: antiga?.cep });
    get(EnderecoFacade).setEnderecoCep({ cep: antiga?.cep } as Endereco);
    await entrar(loja);
    get(EnderecoFacade).getEnderecosEntrega();
    expect((await ate(get(EnderecoFacade).enderecoEntrega$, (um) => Boolean(um?.id)))?.id).toBe(nova?.id);
  });

  it("goes to a visitor's CEP after a reload too, unless a pick-up or a login has come since", async () => {
    const { loja } = await abrirLoja();
    // Reloads and gives the text of the delivery address that is there afterwards, or undefined if
    // there is none.
    const recarregar = async () => {
      await iniciar(loja);
      return (await agora(get(EnderecoFacade).enderecoEntrega$))?.endereco_formatado;
    };
    const daRua = { id: 0, cep: '02002000', endereco_formatado: 'Rua do Porto' } as Endereco;
    get(EnderecoFacade).setEnderecoCep(daRua);
    expect(await recarregar()).toBe('Rua do Porto');
    // The second reload shows that restoring the address doesn't use it up.
    expect(await recarregar()).toBe('Rua do Porto');
    // Switches from delivery to pick-up, after which a reload must no longer bring back the
    // visitor's address.
    get(TipoEntregaFacade).setFormaEntrega(false);
    expect(await recarregar()).toBeUndefined();

    get(EnderecoFacade).setEnderecoCep(daRua);
    await recarregar();
    await entrar(loja);
    get(EnderecoFacade).getEnderecosEntrega();
    // `Boolean` accepts any address, even the visitor's with the id 0, so this also fails if the
    // login has left that one selected.
    expect((await ate(get(EnderecoFacade).enderecoEntrega$, Boolean))?.id).toBe(502);
    get(ClienteFacade).logout();
    await espero(() => expect(get(ClienteTokenService).getToken()).toBe(''));
    expect(await recarregar()).toBeUndefined();
  });

  it('goes to the address with the CEP from before the login, though a reload comes before the addresses', async () => {
    const { loja } = await abrirLoja();
    get(EnderecoFacade).setEnderecoCep({ cep: '02002000' } as Endereco);
    // Holds the addresses back until after the reload. The CEP therefore can't be matched with an
    // address before it, and has to outlast both the login and the reload.
    loja.ligar({ demorar: { '/clientes/enderecos': 20_000 } });
    get(ClienteFacade).login({ usuario: 'ana@mercado-demo.example', password: 'segredo1', captchaToken: '' });
    await espero(() => expect(get(ClienteTokenService).getToken()).not.toBe(''));
    get(EnderecoFacade).getEnderecosEntrega();

    loja.ligar({ demorar: {} });
    await iniciar(loja);
    // The request from before the reload got no answer, so the addresses have to be asked for
    // again.
    get(EnderecoFacade).getEnderecosEntrega();
    expect((await ate(get(EnderecoFacade).enderecoEntrega$, (um) => Boolean(um?.id)))?.id).toBe(502);
  });

  it('offers only the slots that are left, once the chosen one is gone', async () => {
    const { loja } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 2 }]);
    await entrar(loja);
    get(EnderecoFacade).getEnderecosEntrega();
    await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
    const tipos = get(TipoEntregaFacade);
    tipos.getTiposEntregasEndereco();
    await ate(tipos.tiposEntregas$, ({ length }) => length > 0);
    tipos.selectTipoEntrega(EXPRESSA);
    // Reads the slots of the selected type as they are now; an empty list if no type is selected
    // or its slots haven't arrived.
    const horarios = async () => (await agora(tipos.tipoEntregaSelecionado$))?.horarios_formatados ?? [];
    // Slots arrive some time after the type is selected. `espero` repeats the function until its
    // expectation holds and then passes on the list, whose first slot is taken.
    const [ocupado] = await espero(async () => {
      expect(await horarios()).not.toEqual([]);
      return horarios();
    });
    tipos.selectHorarioTipoEntrega(ocupado ?? expect.fail('no slot'));

    // Makes the demo store report the slot as expired. The check then ends in a message, and the
    // slot must be missing from the list once that is confirmed.
    loja.ligar({ horario_expirado: true });
    get(ValidaEntregaService).validaEntrega();
    await responder('Ok', 'Você excedeu o tempo limitado');
    expect(await horarios()).not.toContainEqual(ocupado);
  });

  it('stays chosen until the last address is deleted', async () => {
    const { loja } = await abrirLoja();
    const cadastro = loja.mundo.conta.cadastro(ANA);
    cadastro.enderecos = cadastro.enderecos.slice(0, 2);
    await entrar(loja);
    const { isEntrega$ } = get(TipoEntregaFacade);
    const apagar = async () => {
      // Both the index of the last address and the number that remain: with two addresses it is 1,
      // so `enderecos[1]` is deleted and the wait ends at a list of one. It has to be computed
      // before the deletion shortens the list.
      const ficam = cadastro.enderecos.length - 1;
      get(EnderecoFacade)
        .deleteEndereco(cadastro.enderecos[ficam]?.id ?? 0)
        .subscribe();
      await ate(get(EnderecoFacade).enderecosLidos$, ({ length }) => length === ficam);
    };
    await apagar();
    // The next line expects that nothing changes, so a wrong switch to pick-up needs some time in
    // which it could show.
    await pausa(20);
    expect(await agora(isEntrega$)).toBe(true);
    await apagar();
    // No address is left now, and the wait ends only when delivery is no longer chosen.
    await ate(isEntrega$, (isEntrega) => !isEntrega);
  });

  // The expected requests match the cart of each case: two units give `total_itens/2`. Without an
  // address there is nothing to calculate, so Clara's case expects no request at all.
  it.each([
    {
      quem: 'Ana, whose addresses were not read yet',
      id: ANA,
      tipos: 4,
      pedidos: [expect.stringContaining('/total_itens/2?peso_itens=1&')],
    },
    { quem: 'Clara, who has no address', id: CLARA, tipos: 0, pedidos: [] },
  ])('offers its types to $quem', async ({ id, tipos, pedidos }) => {
    const { loja, feitos } = await abrirLoja();
    localStorage.setItem('cep-do-visitante', ''); // an older release has left this on some devices
    loja.mundo.compras.carrinhos.criar(`cliente ${id}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 2 }]);
    await entrar(loja, id);
    const entrega = get(TipoEntregaFacade);
    // Asked for before the cart is read, on purpose: the single request expected below must
    // nevertheless contain the two units of the cart.
    entrega.getTiposEntregasEndereco();
    get(CarrinhoFacade).getCarrinho();
    // Waits for the end of loading and not for a filled list, since Clara's list stays empty.
    await ate(entrega.loaded$, Boolean);
    expect(await agora(entrega.tiposEntregas$)).toHaveLength(tipos);
    // The store needs the number of units and their weight to calculate the fees.
    expect(feitos('/calcular_frete/')).toEqual(pedidos);
  });

  it('asks for slots again after a change of the store, though a request for the former slots is still running', async () => {
    const { loja } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja);
    // Answers only when the test calls `next`, which keeps the first request for slots open across
    // the change of the store.
    const doCentro = new Subject<HorariosEntrega>();
    // Only the first call gets `doCentro`; later calls reach the real method. The spy has to be in
    // place before a type is selected, as that starts the request.
    const pedidos = vi.spyOn(get(TipoEntregaApiService), 'getHorarios').mockReturnValueOnce(doCentro);
    const entrega = get(TipoEntregaFacade);
    entrega.getTiposEntregasEndereco();
    await ate(entrega.tiposEntregas$, ({ length }) => length > 0);
    entrega.selectTipoEntrega(EXPRESSA);
    entrega.resetTiposEntregaSelecionada(); // the app does this when another store is selected
    // The answer to the former request comes after the reset. If the app kept these slots, it
    // would take them for the new store's and not ask again.
    doCentro.next({ horarios_formatados: agenda(EXPRESSA), horarios_formatados_calendario: {} });
    entrega.selectTipoEntrega(EXPRESSA);
    // One call for each selection of EXPRESSA. There is no wait before this line, so the second
    // request must start at once with the selection.
    expect(pedidos).toHaveBeenCalledTimes(2);
  });

  it('keeps all types while the slot is checked, and drops a choice that is gone or was for another cart', async () => {
    const { loja } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja);
    const entrega = get(TipoEntregaFacade);
    entrega.getTiposEntregasEndereco();
    await ate(entrega.tiposEntregas$, ({ length }) => length === 4);
    // Listens for the result before it starts the check, so that the answer can't be missed. The
    // promise is returned without waiting, which lets a test change the choice in between.
    const conferir = () => {
      const conferido = agora(entrega.tipoConferido$);
      get(ValidaEntregaService).validaEntrega();
      return conferido;
    };
    entrega.selectTipoEntrega(EXPRESSA);
    const anterior = conferir();
    // The answer still concerns EXPRESSA, but it must not bring that type back as the selected
    // one.
    entrega.selectTipoEntrega(AGENDADA); // while the store is still checking the former choice
    expect(await anterior).toMatchObject([{ id: EXPRESSA }]);
    expect(await agora(entrega.tipoEntregaSelecionado$)).toMatchObject({ id: AGENDADA });

    expect(await conferir()).toMatchObject([{ id: AGENDADA }]);
    // The check answers with a single type, which must not replace the list of four.
    expect(await agora(entrega.tiposEntregas$)).toHaveLength(4);
    expect(await agora(entrega.tipoEntregaIdSelecionado$)).toBe(AGENDADA);

    // An empty answer takes away the selected type, so the selection has to become null. The
    // normal answers are restored below before the types are read again.
    loja.ligar({ responder: { '/calcular_frete/endereco': { data: [] } } });
    entrega.getTiposEntregasEndereco();
    await ate(entrega.tipoEntregaIdSelecionado$, (id) => id === null);
    loja.ligar({ responder: {} });
    entrega.getTiposEntregasEndereco();
    await ate(entrega.tiposEntregas$, ({ length }) => length === 4);
    entrega.selectTipoEntrega(AGENDADA);

    // Change the cart on another device.
    await agora(get(CarrinhoItensFacade).carrinhoLido$);
    // Changes the cart from one unit to more directly in the demo store, so the app learns of it
    // only when it reads the cart on the next line.
    loja.mundo.compras.incluir({ clienteId: ANA, sessaoId: '' }, CENTRO, [{ mercadoria_id: PAO, quantidade: 6 }]);
    get(CarrinhoFacade).getCarrinho();
    await ate(entrega.tipoEntregaIdSelecionado$, (id) => id === null);
  });

  it('keeps its choice with another title of the address, not with another CEP', async () => {
    const { loja } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja);
    const [entrega, enderecos] = [get(TipoEntregaFacade), get(EnderecoFacade)];
    entrega.getTiposEntregasEndereco();
    await ate(entrega.tiposEntregas$, ({ length }) => length > 0);
    entrega.selectTipoEntrega(AGENDADA);
    const endereco = (await agora(enderecos.enderecoEntrega$)) ?? expect.fail('no address');
    // Saves a variant of the address as it was at the start, and gives the type that is selected
    // afterwards. The second call thus also puts the old title back, and only the CEP differs from
    // the original. `agora` subscribes, which is what starts the save.
    const salvar = async (mudado: Partial<Endereco>) => {
      await agora(enderecos.saveEndereco({ ...endereco, ...mudado }));
      return agora(entrega.tipoEntregaIdSelecionado$);
    };
    expect(await salvar({ titulo: 'Perto' })).toBe(AGENDADA);
    // Another CEP can mean other types and fees, so the former choice is dropped.
    expect(await salvar({ cep: '02002000' })).toBeNull();
  });

  it.each([
    { virado: 'upright', antes: 1280, depois: 800, rota: '/entrega-retirada/alterar-horario' },
    { virado: 'on its side', antes: 800, depois: 1280, rota: '/entrega-retirada?isFromResumoCompra=true' },
  ])('offers other slots on the right page after a tablet was turned $virado', async ({ antes, depois, rota }) => {
    // A stubbed width alone goes unnoticed; the `resize` event tells listeners to read it again.
    const virar = (largura: number) => {
      vi.stubGlobal('innerWidth', largura);
      window.dispatchEvent(new Event('resize'));
    };
    // Runs after a failure too, so that the width doesn't leak into other tests.
    onTestFinished(() => void vi.unstubAllGlobals());
    // Comes before the store is opened, so that the app starts with the former width.
    virar(antes);
    const { loja } = await abrirLoja([{ provide: IsApp, useValue: false }]);
    loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja);
    const entrega = get(TipoEntregaFacade);
    entrega.getTiposEntregasEndereco();
    await ate(entrega.tiposEntregas$, ({ length }) => length > 0);
    entrega.selectTipoEntrega(EXPRESSA);
    // The type is selected before its slots are there, so wait for them before choosing the second
    // one.
    const tipo = await ate(entrega.tipoEntregaSelecionado$, (um) => Boolean(um?.horarios_formatados?.length));
    if (tipo?.horarios_formatados?.[1]) entrega.selectHorarioTipoEntrega(tipo.horarios_formatados[1]);

    get(ValidaEntregaService).startTimer(); // the summary and the payment page call this
    // The tablet is turned between the start of the timer and the expiry. The width at the expiry
    // decides the page: 800 leads to the page for slots alone, 1280 to the one for the whole
    // delivery.
    virar(depois);
    loja.ligar({ horario_expirado: true });
    get(ValidaEntregaService).validaEntrega();
    await responder('Ok', 'Você excedeu o tempo');
    await naPagina(rota);
  });

  it('costs what the weight of an open purchase demands, also after a reload', async () => {
    const { loja } = await abrirLoja();
    loja.ligar({ sem_perguntas: true, valor_minimo: 0 });
    loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 6 }]);
    await entrar(loja);
    const frete = async () => {
      // Without the reset, the wait for four types could end at once with the former list and its
      // old fees.
      get(TipoEntregaFacade).resetTiposEntrega();
      get(TipoEntregaFacade).getTiposEntregasEndereco();
      const tipos = await ate(get(TipoEntregaFacade).tiposEntregas$, ({ length }) => length === 4);
      return tipos.find(({ id }) => id === EXPRESSA)?.frete;
    };
    // The fee doesn't matter yet. This call loads the types, which must be there before one can be
    // selected.
    await frete();
    get(TipoEntregaFacade).selectTipoEntrega(AGENDADA);
    get(TipoEntregaFacade).selectHorarioTipoEntrega(agenda(AGENDADA)[1] ?? expect.fail('no slot'));
    get(CompraEmProcessoFacade).criarCompra();
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
    // This is the fee of EXPRESSA, though the purchase was made with AGENDADA: the weight of the
    // purchase counts for all types.
    expect(await frete()).toBe(21.9);
    await iniciar(loja);
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
    expect(await frete()).toBe(21.9);
  });

  it("keeps the customer's slot while the purchase is open, also where another type was left without one", async () => {
    const { loja } = await abrirLoja();
    const { compras } = loja.mundo;
    const { carrinho_id } = compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    const [primeiro, segundo] = agenda(AGENDADA);
    if (!primeiro || !segundo) return expect.fail('no slots');
    const pedido = { carrinho_id, endereco_id: 501, tipo_entrega_id: AGENDADA, taxa_de_servico: null };
    // The purchase is made directly in the demo store with the first slot, so the app can know
    // that slot only from reading the purchase.
    compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, { ...pedido, data_entrega: primeiro.key });
    await entrar(loja);
    const entrega = get(TipoEntregaFacade);
    await ate(entrega.horarioSelecionado$, (horario) => horario?.key === primeiro.key);

    entrega.selectHorarioTipoEntrega(segundo);
    // The purchase in the store still has the first slot. Reading it again must not undo the
    // customer's newer choice of the second.
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraConhecida$, Boolean);
    // Leaves time for a late overwrite, which would otherwise go unnoticed.
    await pausa(20);
    expect((await agora(entrega.horarioSelecionado$))?.key).toBe(segundo.key);

    // EXPRESSA gets no slot, so the app has to return to AGENDADA with its second slot on the way
    // to the payment.
    entrega.selectTipoEntrega(EXPRESSA);
    // A single route that matches every URL and has no component: the navigation takes place, but
    // no page is opened that could change the choice itself.
    get(Router).resetConfig([{ path: '**', children: [] }]);
    await get(Router).navigateByUrl('/pagamento');
    await ate(entrega.horarioSelecionado$, (horario) => horario?.key === segundo.key);
    expect(await agora(entrega.tipoEntregaIdSelecionado$)).toBe(AGENDADA);
  });

  it('has to be chosen before the payment, if only the device that made the purchase knows its slot', async () => {
    const { loja } = await abrirLoja();
    const { compras } = loja.mundo;
    const { carrinho_id } = compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    const [primeiro, segundo] = agenda(AGENDADA);
    const pedido = { carrinho_id, endereco_id: 501, tipo_entrega_id: AGENDADA, taxa_de_servico: null };
    const data_entrega = segundo?.key ?? null;
    const compra = compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, { ...pedido, data_entrega });
    // The store now names the type of the purchase but not its slot, as if only another device
    // knew it.
    delete compra.tipo_entrega.horario_selecionado;
    await entrar(loja);
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
    await abrirPagina('/pagamento');
    await responder('Ok', 'Você excedeu o tempo');
    await naPagina('/entrega-retirada/alterar-horario');
    const horarios = await abrirPagina('/entrega-retirada/alterar-horario');
    await apertar(horarios, /^08:00/);
    await apertar(horarios, 'Confirmar');
    await naPagina('/pagamento');
    // The purchase was made with the second slot, so finding the first one here proves that the
    // choice on the page counted.
    expect((await agora(get(TipoEntregaFacade).horarioSelecionado$))?.key).toBe(primeiro?.key);
  });

  it.each([
    { caso: 'is kept', tipo: EXPRESSA },
    { caso: 'leads to others where its slot is gone', tipo: EXPRESSA, antes: { horario_expirado: true } },
    { caso: 'is not for another purchase', tipo: AGENDADA, outraCompra: true },
  ])('chosen for an open purchase $caso after a reload', async ({ tipo, antes, outraCompra }) => {
    const { loja } = await abrirLoja();
    const { compras } = loja.mundo;
    // Creates a cart and an open purchase from it with the first AGENDADA slot. The second call
    // stands for a new purchase by the same customer.
    const comprar = () => {
      const { carrinho_id } = compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
      const pedido = { carrinho_id, endereco_id: 501, tipo_entrega_id: AGENDADA, taxa_de_servico: null };
      const data_entrega = agenda(AGENDADA)[0]?.key ?? null;
      return compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, { ...pedido, data_entrega });
    };
    const compra = comprar();
    await entrar(loja);
    await ate(get(TipoEntregaFacade).horarioSelecionado$, Boolean);
    await abrirPagina('/entrega-retirada/alterar-horario');
    get(TipoEntregaFacade).selectTipoEntrega(EXPRESSA);
    get(TipoEntregaFacade).selectHorarioTipoEntrega(agenda(EXPRESSA)[1] ?? expect.fail('no slot'));

    if (outraCompra) {
      // The first purchase is closed before the next is made, so that only the new one is open at
      // the reload.
      compra.compra_status_id = CompraStatus.FINALIZADA;
      comprar();
    }
    loja.ligar(antes ?? {});
    await iniciar(loja);
    const { horarioSelecionado$, tipoEntregaSelecionado$ } = get(TipoEntregaFacade);
    expect((await ate(tipoEntregaSelecionado$, Boolean))?.id).toBe(tipo);
    // The customer chose slot 1 of EXPRESSA, while `comprar` books slot 0 of AGENDADA. The index
    // therefore shows whether the customer's choice or the purchase itself was restored.
    expect((await agora(horarioSelecionado$))?.key).toBe(agenda(tipo)[tipo === EXPRESSA ? 1 : 0]?.key);
    get(ValidaEntregaService).validaEntrega(); // the payment page calls this
    // The choice comes back after the reload even where its slot has expired; only this check
    // finds that out and shows the message.
    if (antes) await responder('Ok', 'Você excedeu o tempo');
  });

  // The third answer reports a success but contains no data, so nothing was kept and no message
  // may promise anything.
  it.each([
    { resposta: { success: true, data: { id: 1 } }, texto: 'Seu email foi cadastrado com sucesso.' },
    { resposta: { success: false, error: 'E-mail inválido.' }, texto: 'E-mail inválido.' },
    { resposta: { success: true, data: null }, texto: undefined },
  ])('promises news about a CEP only where the store keeps the request: $texto', async ({ resposta, texto }) => {
    const { loja } = await abrirLoja();
    loja.ligar({ responder: { '/solicitacao_ceps': resposta } });
    get(CepFacade).addSolicitacaoCep('05005000', 'ana@mercado-demo.example');
    // Null means that no answer has come yet. True and false both end the wait, as the cases
    // include a refusal.
    await ate(get(CepFacade).solicitacaoDeCepEnviada$, (enviada) => enviada !== null);
    if (texto) await vejo(texto);
    // Where no message is expected there is nothing to wait for, so a wrong one gets some time to
    // appear. In the other cases this would reveal a second message.
    await pausa(20);
    const toasts = [...document.querySelectorAll('qor-message')].map(({ textContent }) => textContent.trim());
    // Compares the whole list, so an extra message fails the test as much as a missing one.
    expect(toasts).toEqual(texto ? [texto] : []);
  });
});
