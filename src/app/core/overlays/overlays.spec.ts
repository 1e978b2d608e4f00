/*
 * Puts four overlays over each other and checks which ones close, in what order and with what
 * reports, when OverlaysService is told to dismiss the uppermost or to clear them all. The helper
 * abrirTudo opens a page's own modal, a long text, the service's modal and a dialog, in this
 * order. It returns a function that lists the open ones and a record of what the modal and the
 * dialog have reported. Each overlay is known by one word in its text.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { PageModule } from '@app/core/overlays/page.module';
import { PageService } from '@app/core/overlays/page.service';
import { provideBackEnds } from '@app/testing/back-ends';

@Component({ template: 'Janela' })
class JanelaComponent {}

@Component({ imports: [PageModule], template: '<qor-modal [(open)]="open">Folha</qor-modal>' })
class PaginaComponent {
  readonly open = signal(false);
}

describe('what lies over the pages', () => {
  const target = document.createElement('div');
  target.id = 'component-injector-target';

  beforeEach(() => {
    vi.useFakeTimers();
    document.body.append(target);
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
  });
  afterEach(() => {
    vi.runAllTimers();
    vi.useRealTimers();
    target.remove();
  });

  /** Opens a page with a modal of its own, and over the page a long text, another modal and a dialog. */
  const abrirTudo = (disabled = false, outlivesPage = false) => {
    const pagina = TestBed.createComponent(PaginaComponent);
    const dialogs = TestBed.inject(DialogService);
    const said: string[] = [];
    const abertos = () => {
      // Runs the effects through which overlays enter and leave OpenOverlays, and brings the page
      // up to date before the look at the document. The result is sorted by name, so it doesn't
      // tell which overlay is uppermost.
      TestBed.tick();
      pagina.detectChanges();
      return [...document.querySelectorAll('qor-modal.show, qor-page.open')]
        .map((um) => /Folha|Texto|Janela|Sair/.exec(um.textContent)?.[0])
        .toSorted();
    };
    pagina.componentInstance.open.set(true);
    // Called for its effect, not its result: each overlay must be registered before the next one
    // opens, because the order of registration decides which is uppermost.
    abertos();
    TestBed.inject(PageService).openPage({ title: 'Texto', text: '' });
    abertos();
    TestBed.inject(ModalService).openModal(JanelaComponent, { disabled });
    TestBed.inject(ModalService).closeClick.subscribe(() => said.push('window closed'));
    abertos();
    dialogs
      .perguntar({ title: 'Sair?', disabled, outlivesPage, answerOnClose: 'question closed' })
      .subscribe({ next: (answer) => said.push(String(answer)), complete: () => said.push('question over') });
    expect(abertos()).toEqual(['Folha', 'Janela', 'Sair', 'Texto']);
    return { pagina, abertos, said, overlays: TestBed.inject(OverlaysService) };
  };

  it('closes one after another, the uppermost first', () => {
    const { abertos, said, overlays } = abrirTudo();
    // Each round dismisses first and looks afterwards. Four rounds close the dialog, the window,
    // the long text and the page's modal. The fifth finds nothing and returns false.
    const depois = [1, 2, 3, 4, 5].map(() => [overlays.dismissUppermost(), ...abertos()]);
    expect(depois).toEqual([
      [true, 'Folha', 'Janela', 'Texto'],
      [true, 'Folha', 'Texto'],
      [true, 'Folha'],
      [true],
      [false],
    ]);
    expect(said).toEqual(['question closed', 'question over', 'window closed']);
  });

  it('is closed when the customer leaves the page, and its questions end without an answer', () => {
    const { abertos, said, overlays } = abrirTudo();
    overlays.clearIfAllowed();
    // The dialog ends first and gives no answer, not even the one set for its closing. The window
    // reports its closing just once, because it is no longer among the shown overlays when the
    // rest are dismissed.
    expect([abertos(), said]).toEqual([[], ['question over', 'window closed']]);
  });

  it.each([
    ["the page's question goes with it", false, ['Janela'], ['question over']],
    ["the cart's question waits", true, ['Janela', 'Sair'], []],
  ])('stays where the customer may not close it: %s', (_name, outlivesPage, ficam, dito) => {
    const { abertos, said, overlays } = abrirTudo(true, outlivesPage);
    // The dialog is uppermost and can't be closed by the customer, so all four stay. The result is
    // still true, because an overlay was open.
    expect([overlays.dismissUppermost(), abertos().length]).toEqual([true, 4]);
    overlays.clearIfAllowed();
    expect([abertos(), said]).toEqual([ficam, dito]);
  });

  it('is not dismissed while another page covers its own', () => {
    const { pagina, overlays } = abrirTudo();
    overlays.clearIfAllowed();
    pagina.componentInstance.open.set(true);
    pagina.detectChanges();
    // The modal is still open, but its page now has the class of a hidden page, so it doesn't
    // count as shown. The other overlays were cleared before, so there is nothing left to dismiss.
    pagina.nativeElement.classList.add('ion-page-hidden');
    expect(overlays.dismissUppermost()).toBe(false);
  });
});
