import { Store } from '@ngrx/store';
import { omit } from 'es-toolkit';
import { firstValueFrom, Subject } from 'rxjs';
import { BiometricsService } from '@app/core/native/biometrics.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { SEM_CODIGO } from '@app/state/cart-checkout/descontos/codigo-promocional';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { CashbackActions } from '@app/state/catalogue-customer/cashback/cashback.actions';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { criarLoja } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import { ate, dispositivoNovo, get, iniciar, pausa } from '@app/testing/visit';

describe('logout', () => {
  it('forgets all that came with the customer, also what is on its way, and nothing that came with the store', async () => {
    dispositivoNovo();
    const loja = criarLoja();
    await iniciar(loja);
    get(Store).dispatch(CashbackActions.setConfiguracoesCashback({ isIdever: true }));
    /** The state without the current page, the session and the number of logouts, which all change with a logout. */
    const estado = async () =>
      omit((await firstValueFrom(get(Store))) as Record<string, unknown>, ['router', 'sessao', 'ended_logins']);
    const antes = await estado();
    expect(antes).toMatchObject({
      fidelidade: { fidelidadeConfiguracoes: expect.any(Object) },
      cashback: { valorMinimo: 1, alterarSenhaAtivo: false },
    });

    const biometria = new Subject<null>();
    vi.spyOn(get(BiometricsService), 'isAvailable').mockResolvedValue(true);
    vi.spyOn(get(BiometricsService), 'getCredentials').mockReturnValue(firstValueFrom(biometria));
    loja.mundo.compras.carrinhos.criar('cliente 1001', 1, [{ mercadoria_id: 9003, quantidade: 2 }]);
    get(ClienteFacade).login({ usuario: 'ana@mercado-demo.example', password: 'segredo1', captchaToken: '' });
    await ate(get(CarrinhoItensFacade).itens$, (itens) => Object.keys(itens).length > 0);
    // Fill the features that hold the customer's data and choices: the test can't notice that an empty feature outlives
    // the logout.
    get(EnderecoFacade).getEnderecosEntrega();
    get(CupomFacade).getCuponsDisponiveis();
    get(CashbackFacade).getSaldoCashback();
    get(PerguntasFacade).getPerguntas();
    await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
    await ate(get(CupomFacade).meusCupons$, ({ length }) => length > 0);
    await ate(get(CashbackFacade).saldoCashback$, Boolean);
    await ate(get(PerguntasFacade).perguntas$, ({ length }) => length > 0);
    get(PerguntasFacade).responderPerguntas({ 31: 'Sim' });
    get(DescontoFacade).setarCodigo({ ...SEM_CODIGO, codigo: 'DEZ' });
    get(FormaPagamentosFacade).selectFormaPagamento(26);
    get(TipoEntregaFacade).setFormaEntrega(false);
    get(SelecaoCdFacade).confirmarEscolha(true);

    // The store answers these requests only after the logout: two requests for data, and a change of the cart. A second
    // change of the cart is queued until the first change has been answered.
    const lentas = ['/enderecos', '/cashback', '/atualizar_item'];
    loja.ligar({ demorar: Object.fromEntries(lentas.map((parte) => [parte, 400])) });
    get(EnderecoFacade).getEnderecos();
    get(CashbackFacade).getSaldoCashback();
    for (const quantidade of [3, 4]) {
      get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: 9003, quantidade, tipo: 1 }, true);
    }
    get(ClienteFacade).logout();
    await espero(async () => expect(await estado()).toEqual(antes));
    biometria.next(null);
    // The store carries out the first change of the cart, which was sent before the logout. The second change is
    // dropped.
    const quantidade = () => loja.mundo.compras.carrinhos.do('cliente 1001')?.linhas[0]?.quantidade;
    await espero(() => expect(quantidade()).toBe(3));
    await pausa(700);
    expect(quantidade()).toBe(3);
    expect(await estado()).toEqual(antes);
    expect(document.querySelector('qor-dialog')).toBeNull();
  });
});
