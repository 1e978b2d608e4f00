import { type EnvironmentProviders, type Provider, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { filter, firstValueFrom, type Observable, throwError, timeout } from 'rxjs';
import { StartupService } from '@app/shell/app/startup.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { type LojaDemo, provideDemoStore } from '@app/testing/demo-store';

export const get = <Service>(service: Type<Service>) => TestBed.inject(service);
export const agora = <Value>(stream$: Observable<Value>) => firstValueFrom(stream$);

/** Its failure names the line that waited in vain. */
export const ate = <Value>(stream$: Observable<Value>, condicao: (value: Value) => boolean) => {
  const emVao = new Error('waited in vain');
  return firstValueFrom(stream$.pipe(filter(condicao), timeout({ first: 3000, with: () => throwError(() => emVao) })));
};
export const pausa = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
export const naPagina = (url: string) => vi.waitFor(() => expect(get(Router).url).toBe(url), 3000);

/** Waits for a dialog with this button, and with the text where one is given, and presses it. */
export const responder = (botao: string, texto = '') =>
  vi.waitFor(() => {
    const achado = [...document.querySelectorAll<HTMLElement>('qor-dialog')]
      .filter(({ textContent }) => textContent.includes(texto))
      .flatMap((dialogo) => [...dialogo.querySelectorAll('button')])
      .findLast((um) => (um.getAttribute('aria-label') ?? um.textContent).trim() === botao);
    expect(achado, `${texto}: ${botao}`).toBeDefined();
    achado?.click();
  }, 3000);

/** A device that has never seen the store. */
export const dispositivoNovo = () => {
  localStorage.clear();
  document.body.innerHTML = '<div id="component-injector-target"></div>';
  onTestFinished(() => document.body.replaceChildren());
};

/** Opens the app over a demo store; what an earlier visit left on the device is still there. */
export const iniciar = async (loja: LojaDemo, providers: (Provider | EnvironmentProviders)[] = []) => {
  TestBed.resetTestingModule().configureTestingModule({ providers: [provideDemoStore(loja), ...providers] });
  await get(StartupService).asyncStartup();
  await ate(get(CdFacade).filialECdSelecionado$, Boolean);
};

export const entrar = async (loja: LojaDemo, clienteId = 1001) => {
  const usuario = loja.mundo.conta.cadastro(clienteId).cliente.email ?? '';
  get(ClienteFacade).login({ usuario, password: 'segredo1', captchaToken: '' });
  await ate(get(ClienteFacade).cliente$, (cliente) => cliente?.id === clienteId);
};

export const escolherCentro = async (id: number) => {
  get(CdFacade).getCentroDistribuicaoById(id);
  await ate(get(CdFacade).cd$, (cd) => cd.id === id);
};
