import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { App } from '@capacitor/app';
import { GoBackService } from '@app/core/device/go-back.service';
import { BackButtonService } from '@app/core/native/back-button.service';
import { browserHalf, raise } from '@app/testing/browser-half';
import { CodeScannerService } from '@app/core/native/code-scanner.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';

@Component({ template: '' })
class PageComponent {}

afterEach(async () => {
  vi.restoreAllMocks();
  await App.removeAllListeners();
});

it.each([
  { at: '/home', open: ['scan', 'dialog', 'modal'], does: 'end the scan' },
  { at: '/home', open: ['dialog', 'modal'], does: 'close the dialog if allowed' },
  { at: '/entrega-retirada', open: ['modal'], does: 'close the modal if allowed' },
  { at: '/home?aba=1', open: [], does: 'leave the app' },
  { at: '/loja', open: [], does: 'leave the app' },
  { at: '/entrega-retirada?aba=1', open: [], does: "run the page's last handler" },
  { at: '/entrega-retirada/novo', open: [], does: 'go back' },
  { at: '/carrinho', open: [], does: 'go back' },
])('makes the back button $does at $at with $open open', async ({ at, open, does }) => {
  const did: string[] = [];
  const note = (what: string) => () => void did.push(what);
  const overlay = (name: string) => ({
    isOpened: () => open.includes(name),
    clearIfAllowed: note(`close the ${name} if allowed`),
  });
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: '**', component: PageComponent }]),
      {
        provide: CodeScannerService,
        useValue: { isScanning: () => open.includes('scan'), exitScan: note('end the scan') },
      },
      { provide: DialogService, useValue: overlay('dialog') },
      { provide: ModalService, useValue: overlay('modal') },
    ],
  });
  await TestBed.inject(Router).navigateByUrl(at);
  vi.spyOn(TestBed.inject(GoBackService), 'goBack').mockImplementation(note('go back'));
  vi.spyOn(await browserHalf(App), 'exitApp').mockImplementation(async () => note('leave the app')());

  const service = TestBed.inject(BackButtonService);
  service.addRouteHandler('/home', note('never'));
  service.addRouteHandler('/entrega-retirada', note('never'));
  service.addRouteHandler('/entrega-retirada', note("run the page's last handler"));
  service.addRouteHandler('/carrinho', note('never'));
  service.removeRouteHandler('/carrinho');
  await service.registerListener();

  await raise(App, 'backButton', { canGoBack: true });
  await vi.waitFor(() => expect(did).toEqual([does]));
});
