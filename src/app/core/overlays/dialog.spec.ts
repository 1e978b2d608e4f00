import { TestBed } from '@angular/core/testing';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { type DialogOptions, DialogService } from '@app/core/overlays/dialog.service';
import { provideBackEnds } from '@app/testing/back-ends';

describe('dialogs', () => {
  const target = document.createElement('div');
  target.id = 'component-injector-target';
  let service: DialogService;

  beforeEach(() => {
    vi.useFakeTimers();
    document.body.append(target);
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
    service = TestBed.inject(DialogService);
  });
  afterEach(() => {
    vi.runAllTimers();
    vi.useRealTimers();
    target.remove();
  });

  /** Opens a dialog, and returns a list that grows with what its streams emit. */
  const open = (options: DialogOptions, clearAfterAnswer?: boolean): unknown[] => {
    service.openDialog(options, clearAfterAnswer);
    const said: unknown[] = [];
    service.dialogClick.subscribe({ next: (answer) => said.push(answer), complete: () => said.push('end') });
    service.closeClick.subscribe(() => said.push('closed'));
    TestBed.tick();
    return said;
  };
  const question = { title: 'Excluir lista?', buttonConfirmText: 'Sim', buttonCancelText: 'Não' };
  const firm = { title: 'Nova versão', buttonConfirmText: 'Atualizar', disabled: true, showCloseButton: false };

  const frames = () => [...target.querySelectorAll<HTMLElement>('qor-modal')];
  const titles = () => frames().map((frame) => frame.querySelector('h2')?.textContent);
  const buttons = () => [...target.querySelectorAll('button')];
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
    { act: 'confirm', by: () => press('Sim'), said: [true], shown: true },
    { act: 'cancel', by: () => press('Não'), said: [false], shown: true },
    { act: 'close button', by: () => press('Fechar'), said: ['closed'], shown: false },
    { act: 'tap outside', by: () => frames()[0]?.click(), said: ['closed'], shown: false },
    { act: 'Escape', by: escape, said: ['closed'], shown: false },
    { act: 'tap on the text', by: () => target.querySelector('h2')?.click(), said: [], shown: true },
  ])('answers a $act with $said', ({ by, said, shown }) => {
    const heard = open(question);
    vi.advanceTimersByTime(200 + TIME_TO_SEE);
    by();
    expect([heard, service.isOpened()]).toEqual([said, shown]);
  });

  it('lets only its buttons answer when it may not be dismissed', () => {
    const heard = open({ ...question, disabled: true });
    press('Fechar');
    frames()[0]?.click();
    escape();
    service.clearIfAllowed();
    expect([heard, service.isOpened(), service.canClose()]).toEqual([[], true, false]);
    press('Sim');
    expect(heard).toEqual([true]);
  });

  it('asks a question, tells the answer and goes; the answer may ask the next one', () => {
    const { title, ...texts } = question;
    const answers: boolean[] = [];
    service.perguntar(question).subscribe((confirmed) => {
      answers.push(confirmed);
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

  it.each([
    ['Não', false],
    ['Fechar', 'closed'],
  ])('is removed after "%s" when opened with `clearAfterAnswer`', (button, said) => {
    const heard = open(question, true);
    press(button);
    expect([heard, service.isOpened()]).toEqual([[said, 'end'], false]);
    vi.advanceTimersByTime(250);
    expect(frames()).toEqual([]);
  });

  it('resolves every clearing once the dialog is gone, and leaves one opened meanwhile', async () => {
    await expect(service.clearDialog()).resolves.toBe(true);

    open(question);
    const clearings = Promise.all([service.clearDialog(), service.clearDialog()]).then((all) => [all, titles()]);
    open({ title: 'Outra' });
    expect(service.isOpened()).toBe(true);
    vi.advanceTimersByTime(250);
    expect(await clearings).toEqual([[true, true], ['Outra']]);
    expect([service.isOpened(), service.canClose()]).toEqual([true, true]);
  });

  it('is removed when the next dialog opens', () => {
    const heard = open(question);
    open({ title: 'Outra' });
    vi.advanceTimersByTime(250);
    expect([heard, titles()]).toEqual([['end'], ['Outra']]);
  });

  describe('over a dialog that may not be dismissed', () => {
    let beneath: unknown[];
    beforeEach(() => {
      beneath = open(firm);
      open(question);
    });

    it('clearing the upper dialog twice leaves the lower one open', () => {
      void service.clearDialog();
      expect([service.isOpened(), service.canClose()]).toEqual([true, false]);
      void service.clearDialog();
      vi.advanceTimersByTime(250);
      expect([titles(), service.isOpened()]).toEqual([['Nova versão'], true]);

      press('Atualizar');
      void service.clearDialog();
      expect([beneath, service.isOpened()]).toEqual([[true, 'end'], false]);
    });

    it('clears the lower dialog after its answer, although the upper one was closed but not cleared', () => {
      press('Fechar');
      press('Atualizar');
      void service.clearDialog();
      expect([beneath, service.isOpened()]).toEqual([[true, 'end'], false]);
    });

    it('opening the lower dialog again replaces both', () => {
      open(firm);
      vi.advanceTimersByTime(250);
      expect([beneath, titles()]).toEqual([['end'], ['Nova versão']]);
    });
  });
});
