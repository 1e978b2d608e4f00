/*
 * Opens toasts through MessageService and checks how they look, stack, replace each other and end,
 * by reading the qor-message elements in the target div. Time passes on a fake clock that the
 * tests move, so the end of a toast can be checked to the millisecond. The expected times rest on
 * one rule: a toast stays for its seconds and one more. The div is shared by the tests: it is
 * attached before each one and removed after it.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type MessagePosition } from '@app/core/overlays/message.component';
import { MessageModule } from '@app/core/overlays/message.module';
import { MessageService } from '@app/core/overlays/message.service';

describe('toasts', () => {
  const target = document.createElement('div');
  target.id = 'component-injector-target';

  beforeEach(() => {
    vi.useFakeTimers();
    document.body.append(target);
  });
  afterEach(() => {
    // Lets the toasts that a test has left open come to their end. This must come before the
    // return to real timers, because it needs the fake clock.
    vi.runAllTimers();
    vi.useRealTimers();
    target.remove();
  });

  const bars = () => [...target.querySelectorAll<HTMLElement>('qor-message')];
  /** Returns each toast's text and distance from the edge. The toast nearest to the edge has only the text. */
  const stack = () => bars().map((bar) => (bar.textContent.trim() + ' ' + bar.style.top + bar.style.bottom).trim());

  it('shows the text as it is, in the look of its kind, for its seconds and one more', () => {
    const service = TestBed.inject(MessageService);
    service.openErrorMessage('<b>Não</b>', 0.5);
    service.openSuccessMessage('Sim', 2);
    service.openErrorMessage('Embaixo', 5, 'bottom');

    const [error, success, bottom] = bars();
    // The text must appear literally, with its angle brackets, and must not create an element.
    expect([error?.textContent.trim(), error?.querySelector('b')]).toEqual(['<b>Não</b>', null]);
    expect(error?.matches('.type-error.position-top:has(.icon-close)')).toBe(true);
    expect(success?.matches('.type-success.position-top:has(.icon-check)')).toBe(true);
    expect(bottom?.matches('.type-error.position-bottom')).toBe(true);

    // The toast for 0.5 seconds ends at 1500 ms, the one for 2 at 3000 ms and the one for 5 at
    // 6000 ms. The steps below stop at 1499, 1500, 3000 and 6000 ms.
    vi.advanceTimersByTime(1499);
    expect(bars()).toHaveLength(3);
    vi.advanceTimersByTime(1);
    expect(bars()).toEqual([success, bottom]);
    vi.advanceTimersByTime(1500);
    expect(bars()).toEqual([bottom]);
    vi.advanceTimersByTime(3000);
    expect(bars()).toEqual([]);
  });

  it('stacks from the edge, where the first place is free', () => {
    const service = TestBed.inject(MessageService);
    const open = (text: string, seconds: number, position?: MessagePosition) =>
      service.openErrorMessage(text, seconds, position);
    open('a', 1);
    open('b', 1);
    open('c', 9);
    open('c', 9); // replaces the toast with the same text
    expect(stack()).toEqual(['a', 'b 75px', 'c 125px']);

    // After 2000 ms, a and b have ended and c keeps its place at 125px. So d gets the free place
    // at the edge and e the one at 75px. The list is in document order, which is why c comes
    // first.
    vi.advanceTimersByTime(2000);
    open('d', 9);
    open('e', 9);
    expect(stack()).toEqual(['c 125px', 'd', 'e 75px']);

    // The bottom edge has a stack of its own, so f starts at the edge although three toasts are at
    // the top. The slice skips those three.
    open('f', 9, 'bottom');
    open('g', 9, 'bottom');
    expect(stack().slice(3)).toEqual(['f', 'g 75px']);
  });

  it('stacks the next toast clear of a long text', () => {
    // Makes each toast 20px high per word. The toast of three words is 60px high and moves the
    // next one 100px on, from 75px to 175px, instead of the usual 50px. The mock must be a
    // function with its own this, to read the text of the element that is measured.
    vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockImplementation(function (this: HTMLElement) {
      return 20 * this.textContent.trim().split(' ').length;
    });
    onTestFinished(() => void vi.restoreAllMocks());
    const service = TestBed.inject(MessageService);
    for (const text of ['a', 'one two three', 'b']) service.openErrorMessage(text, 1);
    expect(stack()).toEqual(['a', 'one two three 75px', 'b 175px']);
    vi.advanceTimersByTime(100);
  });

  it.each([
    { kind: 'error', say: (service: MessageService, text: string) => service.openErrorMessage(text, 2) },
    { kind: 'notice', say: (service: MessageService, text: string) => void service.openInfoMessage(text, 2) },
    { kind: 'success', say: (service: MessageService, text: string) => service.openSuccessMessage(text, 2) },
  ])('replaces an equal $kind by a new one, but shows only one of two that come together', ({ say }) => {
    const service = TestBed.inject(MessageService);
    say(service, 'a');
    say(service, 'b');
    say(service, 'b');
    const [, first] = bars();
    // The new b opens at 2000 ms and ends at 5000 ms. At 4900 ms, a has been gone since 3000 ms,
    // but b is still there and hasn't moved to the edge.
    vi.advanceTimersByTime(2000);
    say(service, 'b');
    expect(stack()).toEqual(['a', 'b 75px']);
    expect(bars()).not.toContain(first);
    vi.advanceTimersByTime(2900);
    expect(stack()).toEqual(['b 75px']);
    vi.advanceTimersByTime(100);
    expect(stack()).toEqual([]);
  });

  it("stacks toasts clear of a page's own notice at the same edge", () => {
    @Component({ imports: [MessageModule], template: `<qor-message position="top">Aviso</qor-message>` })
    class PageComponent {}
    // This notice is outside the target div, so stack doesn't list it. Still, the toast must leave
    // the edge to it and start at 75px.
    TestBed.createComponent(PageComponent).detectChanges();

    const service = TestBed.inject(MessageService);
    service.openSuccessMessage('a', 1);
    expect(stack()).toEqual(['a 75px']);
  });

  it('shows equal toasts side by side if they can be pressed: each may lead to another page', async () => {
    const service = TestBed.inject(MessageService);
    for (const vez of [1, 2]) {
      const message = await service.openInfoMessage('Oferta', vez);
      // The first toast becomes pressable before the second one opens. Otherwise the second, with
      // the same text, would replace it.
      message.setInput('pressable', true);
    }
    expect(bars()).toHaveLength(2);
  });

  it('tells its opener of a click and can be removed early', async () => {
    const service = TestBed.inject(MessageService);
    const message = await service.openInfoMessage('Chegou', 2);
    let clicks = 0;
    message.instance.messageClick.subscribe(() => clicks++);
    bars()[0]?.click();
    // A click is reported but doesn't remove the toast.
    expect([clicks, bars().length]).toEqual([1, 1]);

    service.clearMessage(message);
    // Clearing without an argument must also work when no toast is left. The same goes for timers
    // that run on after an early removal.
    service.clearMessage();
    expect(bars()).toEqual([]);
    expect(() => vi.runAllTimers()).not.toThrow();
  });
});
