import { type EnvironmentProviders, type Provider, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { Router } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { IonRouterOutlet } from '@ionic/angular';
import { filter, firstValueFrom, type Observable, throwError, timeout } from 'rxjs';
import { OpenOverlays } from '@app/core/overlays/open-overlays';
import { provideIonicShell } from '@app/shell/app/ionic-shell';
import { StartupService } from '@app/shell/app/startup.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { criarLoja, type LojaDemo, provideDemoStore } from '@app/testing/demo-store';
import { espero, PACIENCIA } from '@app/testing/espero';

export const [ANA, BRUNO, CLARA] = [1001, 1003, 1004];
export const [CENTRO, NORTE, AUTONOMA] = [1, 2, 4];
export const [CESTA, PAO] = [9001, 9003];

export const get = <Service>(service: Type<Service>) => TestBed.inject(service);
export const agora = <Value>(stream$: Observable<Value>) => firstValueFrom(stream$);

/**
 * Waits until the stream emits a value that meets the condition, and returns this value. After a timeout, the error
 * shows the line of the test that waited.
 */
export const ate = <Value>(stream$: Observable<Value>, condicao: (value: Value) => boolean) => {
  const emVao = new Error('waited in vain');
  return firstValueFrom(
    stream$.pipe(filter(condicao), timeout({ first: PACIENCIA, with: () => throwError(() => emVao) })),
  );
};

const legivel = (texto: string) => texto.replace(/\s+/g, ' ').trim();

/**
 * What the app hides or locks. jsdom has no layout, and computes styles slowly. The options of a closed select don't
 * count as hidden: tests choose one without opening the select.
 */
const ESCONDIDO =
  '[hidden], [inert], .hidden, .invisible, .messages-container.hide, .ion-page-hidden, .ion-page-invisible, qor-page:not(.open)';

const isVisivel = (um: Element) => !um.closest(ESCONDIDO);

/** Returns whether the customer can press the element: it is visible, and no open window lies over it. */
const isPressavel = (um: Element) => {
  const janela = get(OpenOverlays).shown.at(-1)?.element;
  return isVisivel(um) && (!janela || janela.contains(um));
};

/** Waits until the customer can see the text in this element. */
export const vejo = (texto: string | RegExp, em: Element = document.body) => {
  const procurado = typeof texto === 'string' ? legivel(texto) : texto;
  const tem = ({ textContent }: Element) => {
    const lido = legivel(textContent);
    return typeof procurado === 'string' ? lido.includes(procurado) : procurado.test(lido);
  };
  /** Checks the smallest elements that contain the text. */
  const isVisto = (um: Element): boolean => {
    const dentro = [...um.children].filter(tem);
    return dentro.length ? dentro.some(isVisto) : isVisivel(um);
  };
  return espero(() => {
    expect(legivel(em.textContent)).toMatch(procurado);
    expect(isVisto(em), `${texto} can be seen`).toBe(true);
  });
};

export const pausa = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
export const naPagina = (url: string) => espero(() => expect(get(Router).url).toBe(url));

/** Waits for an open dialog with this text and this button, and presses the button. */
export const responder = (botao: string, texto = '') =>
  espero(() => {
    const achado = [...document.querySelectorAll<HTMLElement>('qor-dialog qor-modal.show')]
      .filter(({ textContent }) => textContent.includes(texto))
      .flatMap((dialogo) => [...dialogo.querySelectorAll('button')])
      .findLast((um) => (um.getAttribute('aria-label') ?? um.textContent).trim() === botao);
    expect(achado, `${texto}: ${botao}`).toBeDefined();
    achado?.click();
    TestBed.tick(); // removes the class `show`, so that the next call doesn't find this dialog again
  });

/** `dataLayer` is the queue of events for the analytics script. */
const janela = window as Window & { dataLayer?: ArrayLike<unknown>[] };
type Evento = [comando: 'event', nome: string, parametros: { value: number; items: object[] }];
export const eventos = (nome: string) =>
  (janela.dataLayer ?? [])
    .map((comando) => Array.from(comando) as Evento)
    .filter((evento) => evento[1] === nome)
    .map(([, , parametros]) => parametros);

/** Removes all that a reload removes from the document, which the test files of a worker share. */
const limparDocumento = (conteudo = '<div id="component-injector-target"></div>') => {
  delete janela.dataLayer;
  for (const atributo of document.body.getAttributeNames()) document.body.removeAttribute(atributo);
  document.body.innerHTML = conteudo;
};

export const dispositivoNovo = () => {
  localStorage.clear();
  sessionStorage.clear();
  limparDocumento();
  onTestFinished(() => {
    limparDocumento('');
    Reflect.deleteProperty(document, 'execCommand'); // jsdom has none: some tests put in their own
  });
};

/** Starts the app on a new device with a new demo store. */
export const abrirLoja = async (providers: (Provider | EnvironmentProviders)[] = []) => {
  dispositivoNovo();
  const loja = criarLoja();
  const pedidos: string[] = [];
  const corpos: { url: string; body: unknown }[] = [];
  loja.http.addHook('onRequest', async ({ method, url }) => void pedidos.push(`${method} ${url}`));
  loja.http.addHook('preValidation', async ({ url, body }) => void corpos.push({ url, body }));
  onTestFailed(() => console.warn('What the store refused:', loja.recusas));
  await iniciar(loja, providers);
  return {
    loja,
    pedidos,
    feitos: (parte: string) => pedidos.filter((pedido) => pedido.includes(parte)),
    enviados: (parte: string) => corpos.filter(({ url }) => url.includes(parte)).map(({ body }) => body),
  };
};

/** Starts the app anew, as after a reload: the device keeps what it has stored. */
export const iniciar = async (loja: LojaDemo, providers: (Provider | EnvironmentProviders)[] = []) => {
  TestBed.resetTestingModule();
  limparDocumento();
  TestBed.configureTestingModule({
    providers: [provideDemoStore(loja), provideIonicShell(), ...providers],
  });
  await get(StartupService).asyncStartup();
  await ate(get(CdFacade).filialECdSelecionado$, Boolean);
};

export const entrar = async (loja: LojaDemo, clienteId = 1001) => {
  const usuario = loja.mundo.conta.cadastro(clienteId).cliente.email ?? '';
  get(ClienteFacade).login({ usuario, password: 'segredo1', captchaToken: '' });
  await ate(get(ClienteFacade).cliente$, (cliente) => cliente?.id === clienteId);
};

/** Chooses the store `id`, and pick-up: with delivery, the address would decide which store is used. */
export const escolherCentro = async (id: number) => {
  get(TipoEntregaFacade).setFormaEntrega(false);
  get(CdFacade).getCentroDistribuicaoById(id);
  await ate(get(CdFacade).cd$, (cd) => cd.id === id);
};

let harness: RouterTestingHarness;

/** Opens the real page at this URL. As in the app, earlier pages stay in the document. */
export const abrirPagina = async (url: string): Promise<HTMLElement> => {
  if (!document.querySelector('qor-layout-container')) {
    get(Router).setUpLocationChangeListener(); // makes the router follow `location.back()`
    get(Router).resetConfig((await import('@app/shell/app/app.routes')).appRoutes);
    harness = await RouterTestingHarness.create();
  }
  await get(Router).navigateByUrl(url);
  return espero(() => {
    const outlet = harness.fixture.debugElement.query(By.directive(IonRouterOutlet)).injector.get(IonRouterOutlet);
    const pagina = outlet.getLastRouteView()?.element ?? expect.fail('no page');
    // While a page slides in, it ignores presses: wait for the end.
    expect(pagina.matches('.ion-page:not(.ion-page-invisible)')).toBe(true);
    expect(pagina.style.pointerEvents).not.toBe('none');
    expect(document.querySelectorAll('ion-router-outlet > .ion-page:not(.ion-page-hidden)')).toHaveLength(1);
    return pagina;
  });
};

export const apertar = (em: HTMLElement, nome: string | RegExp, vezes = 1) =>
  espero(() => {
    const botoes = [...em.querySelectorAll<HTMLElement>('button, a, [role=button]')];
    const achado = botoes.find((um) => {
      const figura = um.querySelector('img')?.alt ?? '';
      const texto = (um.getAttribute('aria-label') ?? (um.textContent.trim() || figura)).trim();
      return (typeof nome === 'string' ? texto === nome : nome.test(texto)) && isPressavel(um);
    });
    expect(achado, String(nome)).toBeDefined();
    expect(achado?.matches(':disabled, [aria-disabled="true"]'), `${nome} is disabled`).toBe(false);
    for (let vez = 0; vez < vezes; vez += 1) achado?.click();
  });

/** Waits until the open purchase can be paid: its discounts are read, and its current total is on the screen. */
export const prontaParaPagar = async () => {
  await ate(get(DescontoFacade).loading$, (loading) => !loading);
  await ate(get(FidelidadeFacade).loading$, (loading) => !loading);
  TestBed.tick();
};

/** Presses the button that pays the open purchase, as soon as it can be paid. */
export const pagar = async (pagina: HTMLElement, botao = 'Finalizar Compra') => {
  await prontaParaPagar();
  await apertar(pagina, botao);
};

export const digitar = (em: HTMLElement, rotulo: string, texto: string) =>
  espero(() => {
    const labels = [...em.querySelectorAll('label')];
    const label = labels.find((um) => um.textContent.trim().startsWith(rotulo) && isPressavel(um));
    // Use `control`, not a selector with the field's id: jsdom remembers what each selector has found, and would keep
    // the finished app in memory.
    const campo = label?.control as HTMLInputElement | null | undefined;
    if (!campo) return expect.fail(`no field "${rotulo}"`);
    campo.value = texto;
    campo.dispatchEvent(new Event('input', { bubbles: true }));
    campo.dispatchEvent(new Event('keyup', { bubbles: true }));
    return campo;
  });
