/*
 * Runs the quantity spinner inside a small host card and checks what it shows, reports and asks.
 * The card's signals feed the spinner's inputs, and its arrays record the outputs and the presses
 * that bubble out. Every test starts with `setup`, whose helpers press buttons and move a fake
 * clock, because a change is reported only after 300 ms without a press. The dialog and message
 * services are mocks shared by the tests, so their calls are cleared before each one.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, take } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { provideBackEnds } from '@app/testing/back-ends';
import { type SpinChange } from '@app/ui-kit/spin/spin.component';
import { SpinModule } from '@app/ui-kit/spin/spin.module';

@Component({
  imports: [SpinModule],
  template: `
    <div tabindex="0" (click)="cardPresses.push($event)" (keydown.enter)="cardPresses.push($event)">
      @if (shown()) {
        <qor-spin
          focusable
          productName="Café <Extra Forte> 500g"
          unityMeasureAbbreviation="KG"
          [quantity]="quantity()"
          [max]="max()"
          [disableOnMax]="disableOnMax()"
          [disabled]="disabled()"
          [large]="large()"
          [confimDeletion]="confirm()"
          [quantityUnity]="unity()"
          [volumePrincipal]="{ quantidade: 12 }"
          (changed)="changes.push($event)"
          (openedConfirmDeleteModal)="questions.push($event)"
        />
      }
    </div>
  `,
})
class CardComponent {
  readonly shown = signal(true);
  readonly quantity = signal(2);
  /**
   * `unknown`, because the cases below pass numbers, a numeric string and null.
   */
  readonly max = signal<unknown>(undefined);
  readonly disableOnMax = signal(true);
  readonly disabled = signal(false);
  readonly large = signal(false);
  readonly confirm = signal(false);
  readonly unity = signal(0);
  /**
   * Clicks and Enter presses that got past the spinner. It stays empty as long as the spinner
   * stops them from reaching the card around it.
   */
  readonly cardPresses: Event[] = [];
  readonly changes: SpinChange[] = [];
  readonly questions: boolean[] = [];
}

describe('quantity spinner', () => {
  // A test answers the open question with `answers.next()`. `take(1)` ends each question after one
  // answer, so an answer in a later test can't reach an earlier question.
  const answers = new Subject<boolean>();
  const dialogs = { perguntar: vi.fn(() => answers.pipe(take(1))) };
  const messages = { openInfoMessage: vi.fn() };

  beforeEach(() => {
    vi.useFakeTimers();
    // Clears the recorded calls but keeps the implementation, so `perguntar` still returns the
    // stream of answers.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideBackEnds(),
        { provide: DialogService, useValue: dialogs },
        { provide: MessageService, useValue: messages },
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  // The keys of `inputs` must name signals of the card, since the cast below would also let the
  // arrays through, and they have no `set`. Tests call the returned `set` again to play a cart
  // that changes.
  const setup = (inputs: Partial<Record<keyof CardComponent, unknown>> = {}) => {
    const fixture = TestBed.createComponent(CardComponent);
    const card = fixture.componentInstance;
    const set = (changes: typeof inputs) => {
      for (const [name, value] of Object.entries(changes)) {
        (card[name as keyof CardComponent] as ReturnType<typeof signal<unknown>>).set(value);
      }
      fixture.detectChanges();
    };
    set(inputs);
    const page: HTMLElement = fixture.nativeElement;
    /** While the cart doesn't hold the product, the only button is "more". */
    const button = (name: 'less' | 'more' | 'pack') =>
      [...page.querySelectorAll('button')].at({ less: 0, more: page.querySelector('input') ? 1 : 0, pack: 2 }[name]);
    // Looks up the button anew for each name and redraws after each click, because a press can
    // change which buttons exist. A button that isn't there is skipped.
    const press = (...names: Parameters<typeof button>[0][]) => {
      for (const name of names) {
        button(name)?.click();
        fixture.detectChanges();
      }
    };
    // Moves the clock first, then returns all quantities reported since `setup`, not just the new
    // ones. That is why the expected lists grow within a test.
    const reported = (wait = 300) => {
      vi.advanceTimersByTime(wait);
      return card.changes.map(({ quantity }) => quantity);
    };
    const count = () => page.querySelector('input')?.value;
    return { card, set, page, button, press, reported, count };
  };

  it('counts at once and reports the last quantity once the presses pause', () => {
    const { card, set, press, reported, count } = setup();
    press('more');
    // One millisecond short of the pause. The next presses begin the wait anew, so 2 + 3 presses
    // are reported once, as 5, and 3 is never reported.
    vi.advanceTimersByTime(299);
    press('more', 'more');
    expect([count(), reported(299)]).toEqual(['5', []]);
    expect(reported(1)).toEqual([5]);
    expect(card.cardPresses).toEqual([]);

    // No press is waiting now, so the cart's quantity replaces the 5 that was counted here.
    set({ quantity: 1 });
    expect(count()).toBe('1');
    // The first press reaches 0 and the second must not go below it.
    press('less', 'less');
    expect(reported()).toEqual([5, 0]);
    expect(card.changes[1]?.event.type).toBe('decrementClick');
  });

  it('keeps presses that are not reported yet when the cart changes', () => {
    const { card, set, press, reported, count } = setup({ quantity: 1 });
    press('more');
    expect(reported()).toEqual([2]);
    // This press isn't reported yet when the cart catches up with the first one, so the count is
    // the cart's 2 plus 1.
    press('more');
    set({ quantity: 2 });
    expect(count()).toBe('3');
    expect(reported()).toEqual([2, 3]);

    // Counts to 4 at first: 3 reported and 1 waiting. The refusal takes back the reported unit,
    // which leaves the cart's 2 plus the waiting press, so 3 is reported a second time.
    press('more');
    card.changes[1]?.answered(); // the store has refused the change: the cart still contains 2
    expect(reported()).toEqual([2, 3, 3]);

    // Three presses take the count from 3 to 0. After the cart falls to 1, the next press must
    // count up from 0 and give 1, not 1 - 3 + 1 = -1.
    press('less', 'less', 'less');
    set({ quantity: 1 });
    press('more');
    expect(count()).toBe('1');
  });

  // Removal during the pause must not lose the press: 2 + 1 is still reported as 3.
  it('reports waiting presses when it is removed', () => {
    const { set, press, reported } = setup();
    press('more');
    set({ shown: false });
    expect(reported()).toEqual([3]);
  });

  // With `disableOnMax`, a press is ignored silently once the cart itself holds the maximum (5 of
  // '5'), but a press beyond units still waiting gives the message (4 + 1, then refused). A
  // maximum of 5.9 counts as 5, and null sets no limit: 1000 + 1 + a pack of 12 is 1013. A pack is
  // added whole or not at all: 6 + 12 = 18 passes under 20, while 8 + 12 = 20 is refused.
  it.each([
    { max: 5, quantity: 4, presses: ['more', 'more'], reported: [5], refused: 1 },
    { max: '5', quantity: 5, presses: ['more'], reported: [], refused: 0 },
    { max: 5.9, quantity: 5, disableOnMax: false, presses: ['more'], reported: [], refused: 1 },
    { max: 1, quantity: 0, large: true, presses: ['more', 'more'], reported: [1], refused: 1 },
    { max: null, quantity: 1000, presses: ['more', 'pack'], reported: [1013], refused: 0 },
    { max: 20, quantity: 6, presses: ['pack'], reported: [18], refused: 0 },
    { max: 20, quantity: 8, presses: ['pack'], reported: [], refused: 1 },
  ] as const)('with a maximum of $max and $quantity in the cart, $presses reports $reported', (given) => {
    // What remains in `inputs` are names of card signals, as `setup` requires.
    const { presses, reported: expected, refused, ...inputs } = given;
    const { press, reported } = setup(inputs);
    press(...presses);
    expect(reported()).toEqual(expected);
    // Compares the whole list of calls, so a case with `refused: 0` fails on any message.
    expect(messages.openInfoMessage.mock.calls).toEqual(
      Array(refused).fill([`A quantidade máxima é de ${Math.trunc(Number(given.max))} unidades`, 1.5]),
    );
  });

  it.each([
    { answer: true, reported: [0] },
    { answer: false, reported: [] },
  ])('asks before it removes the last unit: $answer', async ({ answer, reported: expected }) => {
    const { card, press, reported } = setup({ confirm: true, quantity: 1 });
    press('less');
    // The product name must arrive with its angle brackets escaped, so that they show as text and
    // aren't read as a tag.
    expect(dialogs.perguntar).toHaveBeenCalledWith(
      expect.objectContaining({
        title: 'Deseja realmente remover o item?',
        subTitle: 'Café &lt;Extra Forte&gt; 500g',
      }),
    );
    answers.next(answer);
    // Lets promise callbacks that follow the answer run before `reported` moves the clock.
    await vi.advanceTimersByTimeAsync(0);
    // The question is announced as opened and then closed, whatever the answer. Only a yes reports
    // 0.
    expect([reported(), card.questions]).toEqual([expected, [true, false]]);
  });

  // The event has to bubble, as a real key press does, or listeners on outer elements would miss
  // it.
  const enter = (target?: Element | null) =>
    target?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));

  it('answers Enter on the element around a button once, and not while disabled', () => {
    const { card, set, button, reported } = setup();
    const wrapper = button('more')?.closest('[tabindex="0"]');
    // Two Enter presses, but only the one on the wrapper may count: 2 becomes 3. In a browser,
    // Enter on the button also causes a click, so counting its key press too would add two units.
    enter(wrapper);
    enter(button('more')); // jsdom, unlike a browser, doesn't turn this Enter into a click
    expect([reported(), card.cardPresses]).toEqual([[3], []]);

    set({ disabled: true });
    enter(wrapper);
    expect(reported()).toEqual([3]);
  });

  it('tells screen readers the quantity, and keeps the focus where Enter adds nothing after the last unit', () => {
    const { page, set, press, button, reported } = setup({ quantity: 1 });
    const told = () => page.querySelector('[aria-live]')?.textContent;
    // A change that comes from the cart, without a press, isn't announced.
    set({ quantity: 2 });
    expect(told()).toBe('');
    // The focused button disappears once the cart is empty. The focus must then move to the
    // spinner instead of getting lost.
    button('less')?.focus();
    press('less');
    expect(told()).toBe('1');
    press('less');
    button('less')?.dispatchEvent(new KeyboardEvent('keyup', { key: 'Enter' })); // makes it `:focus-visible`
    expect(reported()).toEqual([0]);
    set({ quantity: 0 });
    expect(told()).toBe('0');
    expect(document.activeElement).toBe(page.querySelector('qor-spin'));
    // Enter on the spinner would normally add a unit. Here it must not put back the product that
    // was just removed.
    enter(document.activeElement);
    expect(reported()).toEqual([0]);
  });

  it('shows what the units weigh', () => {
    const { set, press, count } = setup({ unity: 0.25 });
    expect(count()).toBe('500g');
    press('more');
    expect(count()).toBe('750g');
    // Lets the press be reported first. If it were still waiting, it would be added to the cart's
    // 5.
    vi.advanceTimersByTime(300);
    // 5 × 0.25 kg is 1.25 kg: from a kilogram on, the unit changes, and the decimal sign is a
    // comma.
    set({ quantity: 5 });
    expect(count()).toBe('1,25kg');
  });
});
