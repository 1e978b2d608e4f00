/*
 * Runs `StartupService` against a demo store, from the store login to the first page. Some tests
 * call `asyncStartup` directly on a fresh injector, to look at tokens, storage failures and stores
 * that refuse or delay their answers. Others go through `iniciar` to start the app again or to use
 * the shop as a customer would. The demo store records refused requests in `recusas`, and its
 * switches must be set before the start that they are to affect.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { appRoutes } from '@app/shell/app/app.routes';
import { StartupService } from '@app/shell/app/startup.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { LojaTokenService } from '@app/core/http/loja-token.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { criarLoja, type LojaDemo, provideDemoStore } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirPagina,
  ANA,
  apertar,
  ate,
  CENTRO,
  dispositivoNovo,
  entrar,
  get,
  iniciar,
  naPagina,
  PAO,
  vejo,
} from '@app/testing/visit';

describe('start', () => {
  // Clears the storage before the service is created, so no token from an earlier test is left. A
  // test that needs a stored token or a broken storage must arrange it after this call.
  const setup = () => {
    localStorage.clear();
    const loja = criarLoja();
    TestBed.configureTestingModule({ providers: provideDemoStore(loja) });
    return { loja, startup: TestBed.inject(StartupService) };
  };

  it('leads from the store login to the branch and its centre, without a refusal', async () => {
    const { loja, startup } = setup();
    await startup.asyncStartup();
    const [filial, cd] = await firstValueFrom(TestBed.inject(CdFacade).filialECdSelecionado$);
    expect(cd.id).toBe(filial.centro_distribuicao_padrao_id);
    expect(loja.recusas).toEqual([]);
  });

  const fechado = () => {
    throw new DOMException('No storage');
  };
  it.each([
    { caso: 'whose token the store has replaced', preparar: () => localStorage.setItem('qor-token', 'do ano passado') },
    {
      caso: 'whose storage is full',
      // The old token must be stored before `setItem` is mocked: afterwards, this very call would
      // throw.
      preparar: () => {
        localStorage.setItem('qor-token', 'do ano passado');
        vi.spyOn(Storage.prototype, 'setItem').mockImplementation(fechado);
      },
    },
    { caso: 'whose storage is closed', preparar: () => vi.stubGlobal('localStorage', null) },
  ])('finds the store on a device $caso, and tells nothing', async ({ preparar }) => {
    const { loja, startup } = setup();
    onTestFinished(() => {
      vi.restoreAllMocks();
      vi.unstubAllGlobals();
    });
    // Runs after `setup`, whose `localStorage.clear()` would fail on a storage that is null, and
    // before `asyncStartup`, which has to cope with the prepared device. The clean-up is
    // registered first, so it runs even if this step throws.
    preparar();
    await startup.asyncStartup();
    const [filial] = await firstValueFrom(TestBed.inject(CdFacade).filialECdSelecionado$);
    expect(filial.id).toBe(1);
    expect(document.querySelector('qor-message')).toBeNull();

    // The next start must not send a replaced token again.
    const recusas = [...loja.recusas];
    await iniciar(loja);
    // Compared with a copy taken before the second start: the list itself could grow and would
    // still equal itself.
    expect(loja.recusas).toEqual(recusas);
  });

  it('gets a new token each time the store has replaced it', async () => {
    const { startup } = setup();
    await startup.asyncStartup();
    // Two rounds show that a renewal doesn't use up the ability to renew again. Each round plants
    // a stale token, and the cart request must still succeed.
    for (const antigo of ['do ano passado', 'do mês passado']) {
      TestBed.inject(LojaTokenService).setToken(antigo);
      expect(await firstValueFrom(TestBed.inject(CarrinhoService).getCarrinho(1, 11))).toBeDefined();
    }
  });

  // With 404, `registrarFalha` passes the status on and `iniciar` ends early. In the other cases
  // "/sem-conexao" opens, either because no answer came or because `PACIENCIA` has run out.
  it.each<[caso: string, interruptores: Parameters<LojaDemo['ligar']>[0], diante: string]>([
    ['refuses it', { falhar: { '/auth/loja/login': 404 } }, '/manutencao'],
    ['does not answer', { perder: { '/auth/loja/login': 4 } }, '/sem-conexao'],
    ['takes its time', { demorar: { '/omnichannel/11': 4000 } }, '/sem-conexao'],
  ])('whose store %s shows no blank page, not even after a link', async (_, interruptores, diante) => {
    const { loja, startup } = setup();
    vi.spyOn(console, 'error').mockReturnValue();
    // RxJS's `timer` runs on `setInterval`, so only this clock is faked; `setTimeout` stays real.
    // Each attempt of `espero` below moves it by 1000 ms, so the 15,000 ms of `PACIENCIA` are over
    // after 15 attempts.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    onTestFinished(() => void vi.useRealTimers());
    loja.ligar(interruptores);
    get(Router).resetConfig(appRoutes);
    const iniciada = vi.fn();
    void startup.asyncStartup().then(iniciada);
    await espero(() => {
      vi.advanceTimersByTime(1000);
      expect(iniciada).toHaveBeenCalled();
    });
    // A link that arrives after the start must not get past the failure: it has to end at
    // `diante`, too.
    void get(Router).navigateByUrl('/destaques');
    await naPagina(diante);
    avisarDeVolta();
    // Once the network is reported back, "/sem-conexao" must go on to the page that the link asked
    // for.
    if (diante === '/sem-conexao') await naPagina('/destaques');
  });

  it('opens the shop with its "+" where the store leaves its settings open', async () => {
    dispositivoNovo();
    const loja = criarLoja();
    const filial = { id: 1, centro_distribuicao_padrao_id: CENTRO };
    const aberto = { filial, parametros: null, localizacaoArquivos: null, fidelidade: { configuracoes: null } };
    loja.ligar({
      responder: {
        '/loja/omnichannel/11': { success: true, data: aberto },
        '/aplicativos/7': { success: true, data: { aplicativo: { filiais: [{ id: 11 }], tema: {} } } },
        '/clientes/pin_ativo': { data: { pin_ativo: null } },
      },
    });
    // The cart must not be empty: otherwise "+" would first ask the customer to choose a delivery.
    loja.mundo.compras.incluir({ clienteId: ANA, sessaoId: '' }, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    // Only watches, without silencing anything, and does so before the start, so that errors
    // during the loading of the null settings count, too.
    const falhas = vi.spyOn(console, 'error');
    await iniciar(loja);
    await entrar(loja);
    const pagina = await abrirPagina('/loja');
    await apertar(pagina, /^(Adicionar|Aumentar quantidade)$/);
    // One loaf is in the cart from the preparation above, and the tap adds one: 1 + 1 = 2.
    await ate(get(CarrinhoFacade).qtdItensCarrinho$, (quantidade) => quantidade === 2);
    await vejo('Menu', document.querySelector('qor-navigation-bar') ?? expect.fail('no bar'));
    expect(falhas).not.toHaveBeenCalled();
  });
});
