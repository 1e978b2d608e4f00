/*
 * Opens real dialogs through the service, presses their buttons in the DOM, and compares the
 * answers and the titles that are left. Time is faked, so a closed dialog stays in the document
 * until a test advances the clock by the 250 ms that the service waits before removal. The helpers
 * render after opening and pressing, because the queries read the DOM directly.
 */
import { TestBed } from '@angular/core/testing';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { type DialogOptions, DialogService } from '@app/core/overlays/dialog.service';
import { provideBackEnds } from '@app/testing/back-ends';

describe('dialogs', () => {
  const target = document.createElement('div');
  // The service's dialogs are appended to the element with this id. Without it they would never
  // reach the document, and the queries below would find nothing.
  target.id = 'component-injector-target';
  let service: DialogService;

  beforeEach(() => {
    vi.useFakeTimers();
    document.body.append(target);
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
    service = TestBed.inject(DialogService);
  });
  afterEach(() => {
    // Pending removals must run before the real timers return, since fake timers that are left
    // over would never fire.
    vi.runAllTimers();
    vi.useRealTimers();
    target.remove();
  });

  /** Opens a dialog, and returns a list that grows with its answers. */
  const open = (options: DialogOptions): unknown[] => {
    const said: unknown[] = [];
    // "closed" marks a dismissal by the customer. When the service itself closes a dialog, the
    // list gets only "end".
    service
      .perguntar({ ...options, answerOnClose: 'closed' })
      .subscribe({ next: (answer) => said.push(answer), complete: () => said.push('end') });
    TestBed.tick();
    return said;
  };
  const question = { title: 'Excluir lista?', buttonConfirmText: 'Sim', buttonCancelText: 'Não' };
  // `disabled` keeps this dialog open beneath a newer one. It has no close button, so "Fechar"
  // always means the other dialog.
  const firm = { title: 'Carrinho antigo', buttonConfirmText: 'Ver itens', disabled: true, showCloseButton: false };

  const frames = () => [...target.querySelectorAll<HTMLElement>('qor-modal')];
  const titles = () => frames().map((frame) => frame.querySelector('h2')?.textContent);
  const buttons = () => [...target.querySelectorAll('button')];
  // A missing button is ignored silently, so tests must check the outcome of a press.
  const press = (text: string) => {
    buttons()
      .find((button) => button.textContent.trim() === text)
      ?.click();
    TestBed.tick();
  };
  const escape = () => frames()[0]?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));

  it('shows its title as text, its subtitle formatted but safe, and only the buttons that have a text', () => {
    open({ title: '<b>Atenção</b>', subTitle: 'Item <b>removido</b><img src="x" onerror="alert(1)">' });
    expect(titles()).toEqual(['<b>Atenção</b>']);
    expect(target.querySelector('.sub-title')?.innerHTML).toBe('Item <b>removido</b><img src="x">');
    expect(buttons().map((button) => button.textContent.trim())).toEqual(['Fechar']);
  });

  it.each([
    { act: 'confirm', by: () => press('Sim'), said: [true, 'end'] },
    { act: 'cancel', by: () => press('Não'), said: [false, 'end'] },
    { act: 'close button', by: () => press('Fechar'), said: ['closed', 'end'] },
    { act: 'tap outside', by: () => frames()[0]?.click(), said: ['closed', 'end'] },
    { act: 'Escape', by: escape, said: ['closed', 'end'] },
    { act: 'tap on the text', by: () => target.querySelector('h2')?.click(), said: [] },
  ])('answers a $act with $said, and is removed after the answer', ({ by, said }) => {
    const heard = open(question);
    vi.advanceTimersByTime(200 + TIME_TO_SEE);
    by();
    // `isOpened` turns false at once, although the element stays for another 250 ms. An empty
    // `said` means that the dialog must stay: true here, and one frame below.
    expect([heard, service.isOpened()]).toEqual([said, !said.length]);
    vi.advanceTimersByTime(250);
    expect(frames()).toHaveLength(said.length ? 0 : 1);
  });

  it('lets only its buttons answer when it may not be dismissed', () => {
    const heard = open({ ...question, disabled: true });
    press('Fechar');
    frames()[0]?.click();
    escape();
    expect([heard, service.isOpened()]).toEqual([[], true]);
    press('Sim');
    expect(heard).toEqual([true, 'end']);
  });

  it('with `staysOpen`, answers each press and outlives a logout, until the same dialog opens again', () => {
    const heard = open({ ...firm, staysOpen: true });
    press('Ver itens');
    service.clearAll();
    service.clearAllOfPage();
    press('Ver itens');
    expect([heard, service.isOpened()]).toEqual([[true, true], true]);
    // The same title and subtitle replace even a disabled dialog with `staysOpen`. The service
    // closes it without an answer, so "end" follows the two presses.
    open({ ...firm, staysOpen: true });
    vi.advanceTimersByTime(250);
    expect([heard, titles()]).toEqual([[true, true, 'end'], ['Carrinho antigo']]);
  });

  it('asks a question, tells the answer and goes; the answer may ask the next one', () => {
    const { title, ...texts } = question;
    const answers: boolean[] = [];
    service.perguntar(question).subscribe((confirmed) => {
      answers.push(confirmed);
      // This runs inside the first dialog's answer, while that dialog is still listed. It is
      // closed a second time, but keeps its first removal timer.
      service.perguntar({ ...texts, title: `${title} Mesmo?` }).subscribe((again) => answers.push(again));
    });
    TestBed.tick();
    press('Sim');
    vi.advanceTimersByTime(250);
    expect([answers, titles()]).toEqual([[true], ['Excluir lista? Mesmo?']]);
    press('Não');
    vi.advanceTimersByTime(250);
    expect([answers, titles()]).toEqual([[true, false], []]);
  });

  it('lets the caller wait until an answered dialog is gone, although another one stays open', async () => {
    // With no dialogs there is nothing to wait for, so this resolves although the clock stands
    // still.
    await service.untilClosed();

    open(firm);
    const left = new Promise((resolve) => {
      // The removal promise exists before the answer is emitted, so waiting from within the
      // callback works. The open dialog has no such promise and doesn't hold up the result.
      service.perguntar(question).subscribe(() => void service.untilClosed().then(() => resolve(titles())));
    });
    TestBed.tick();
    press('Sim');
    expect(titles()).toEqual(['Carrinho antigo', 'Excluir lista?']);
    vi.advanceTimersByTime(250);
    expect([await left, service.isOpened()]).toEqual([['Carrinho antigo'], true]);
  });

  it('is removed when the next dialog opens', () => {
    const heard = open(question);
    open({ title: 'Outra' });
    vi.advanceTimersByTime(250);
    expect([heard, titles()]).toEqual([['end'], ['Outra']]);
  });

  it('lies over a dialog that may not be dismissed, which can be answered afterwards', () => {
    const beneath = open(firm);
    open(question);
    press('Fechar');
    vi.advanceTimersByTime(250);
    expect([beneath, titles(), service.isOpened()]).toEqual([[], ['Carrinho antigo'], true]);

    open(question);
    // Closes both earlier dialogs: the question because it can be dismissed, the first firm one
    // because its texts are the same. Only the new one is left.
    open(firm);
    vi.advanceTimersByTime(250);
    expect([beneath, titles()]).toEqual([['end'], ['Carrinho antigo']]);
  });
});
