/*
 * Checks, at a width of 1280 pixels and with `IsApp` false, what the delivery page does when an
 * address has no readable types, has been deleted elsewhere, or doesn't exist yet. `abrir`
 * prepares store, cart and login before it opens the page, and `escolher` switches to another
 * saved address. The tests then wait for messages, URLs or the state in `EnderecoFacade`.
 */
import { IsApp } from '@app/core/environment/tokens';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  ate,
  CENTRO,
  entrar,
  get,
  naPagina,
  PAO,
  responder,
  vejo,
} from '@app/testing/visit';

const SEM_ENDERECO = 1007;

describe('on a wide screen, where the purchase begins with the address', () => {
  const abrir = async (cliente: number, interruptores = {}, endereco = '/entrega-retirada') => {
    vi.stubGlobal('innerWidth', 1280);
    onTestFinished(() => void vi.unstubAllGlobals());
    const { loja } = await abrirLoja([{ provide: IsApp, useValue: false }]);
    loja.ligar({ valor_minimo: 0, sem_perguntas: true, ...interruptores });
    // The cart is filed under the customer's id before the login, so it is already there when the
    // customer enters.
    loja.mundo.compras.carrinhos.criar(`cliente ${cliente}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, cliente);
    await abrirPagina('/loja');
    return { loja, pagina: await abrirPagina(endereco) };
  };
  const escolher = async (pagina: HTMLElement, endereco: RegExp) => {
    await apertar(pagina, 'Ver mais endereços salvos');
    await apertar(pagina, endereco);
    await responder('Sim', 'troca do endereço');
  };

  // An error status and an answer without data must look the same to the customer, and neither may
  // block the types of the next address.
  it.each([
    ['refuses', { falhar: { '/endereco/501/': 422 } }],
    ['leaves out', { responder: { '/endereco/501/': { success: true } } }],
  ])('an address whose types the store %s is told, and another one has its own', async (_, interruptores) => {
    const { pagina } = await abrir(ANA, interruptores);
    await vejo('Não foi possível carregar as informações do tipo de entrega');
    await escolher(pagina, /^Mãe/);
    await vejo('Entrega agendada', pagina);
    await naPagina('/entrega-retirada');
  });

  it('types that could not be read once come with the next press', async () => {
    // A list holding a single status: one failed reading, after which the next one succeeds.
    const { pagina } = await abrir(ANA, { falhar: { '/endereco/501/': [500] } });
    await vejo('Não foi possível carregar as informações do tipo de entrega');
    expect(pagina.textContent).not.toContain('Entrega agendada');
    await apertar(pagina, 'Ir para pagamento');
    await responder('Escolher e agendar entrega', 'Você não escolheu e nem agendou sua entrega!');
    await vejo('Entrega agendada', pagina);
  });

  it('an address that another device has deleted gives way to one that is there', async () => {
    const { loja, pagina } = await abrir(ANA);
    await vejo('Entrega agendada', pagina);
    const { enderecos } = loja.mundo.conta.cadastro(ANA);
    const mae = enderecos.findIndex(({ titulo }) => titulo === 'Mãe');
    // Removed only from the store's data. The open page still lists "Mãe", so it can be pressed,
    // and the failure shows up when its types are requested.
    enderecos.splice(mae, 1);
    await escolher(pagina, /^Mãe/);
    await vejo('Não foi possível carregar as informações do tipo de entrega');
    // The delivery address must fall back to "Casa", which still exists, before its types can
    // appear.
    await ate(get(EnderecoFacade).enderecoEntrega$, (endereco) => endereco?.titulo === 'Casa');
    await vejo('Entrega agendada', pagina);
    // The deleted address leaves the list only after a new reading, hence the repeated check.
    await espero(() => expect(pagina.textContent).not.toContain('Mãe'));
  });

  it('whoever has to enter an address first is still on the way to the purchase', async () => {
    const { pagina } = await abrir(SEM_ENDERECO, {}, '/entrega-retirada?isFromResumoCompra=true');
    await apertar(pagina, 'Ir para pagamento');
    await naPagina('/entrega-retirada/endereco/novo?isFromResumoCompra=true');
  });
});
