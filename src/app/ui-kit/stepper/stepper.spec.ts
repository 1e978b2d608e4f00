/*
 * Checks the step page's buttons, texts and automatic end with a fake clock. `setup` plays the
 * parent: it binds the inputs, logs each output in `said` and raises `step` on `goNext`, because
 * the component doesn't change its own step. The tests then press buttons by label or move the
 * clock and compare the log.
 */
import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { StepperPageComponent } from '@app/ui-kit/stepper/stepper-page.component';

/**
 * Two form steps and the page after them, hence "1 de 2". The script tag must be removed from the
 * title, while the bold tag stays.
 */
const steppers = [
  { title: 'Dados<script>x</script>', subtitle: 'Nome e <b>CPF</b>' },
  { title: 'Senha', subtitle: '', nextBtnLabel: 'Concluir' },
  { title: 'Pronto', subtitle: '' },
];

describe('stepper page', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  const setup = (start: number) => {
    const step = signal(start);
    const said: string[] = [];
    const fixture = TestBed.createComponent(StepperPageComponent, {
      bindings: [
        inputBinding('steppers', () => steppers),
        inputBinding('step', step),
        inputBinding('lastBtnLabel', () => 'Entrar'),
        ...(['goNext', 'goBack', 'goFinal'] as const).map((name) =>
          outputBinding<Event | undefined>(name, (event) => {
            // The timer emits `goFinal` without an event and a press emits it with one, so the log
            // can tell them apart.
            said.push(event ? name : `${name} by itself`);
            if (name === 'goNext') step.update((current) => current + 1);
          }),
        ),
      ],
    });
    fixture.detectChanges();
    const page: HTMLElement = fixture.nativeElement;
    const buttons = () => [...page.querySelectorAll('button')].map(({ textContent }) => textContent.trim());
    // Needs the exact label. If no button has it, nothing is pressed.
    const press = (label: string) => {
      page.querySelectorAll('button')[buttons().indexOf(label)]?.click();
      fixture.detectChanges();
    };
    return { fixture, page, said, step, buttons, press };
  };

  it('names step and buttons, and draws formatted texts safely', () => {
    const { page, said, buttons, press } = setup(1);
    expect(buttons()).toEqual(['Avançar', 'Cancelar']);
    expect(page.querySelector('qor-progress-circle')?.textContent?.trim()).toBe('1 de 2');
    expect([page.querySelector('script'), page.querySelector('b')?.textContent]).toEqual([null, 'CPF']);

    press('Avançar');
    // A full second on step 2 must not emit `goFinal`, as only the third entry starts the timer.
    vi.advanceTimersByTime(1000);
    expect([buttons(), said]).toEqual([['Concluir', 'Voltar'], ['goNext']]);
  });

  it('emits its end after its last page could be seen for a second, unless it was removed', () => {
    const { fixture, said, step, buttons, press } = setup(2);
    vi.advanceTimersByTime(5000);
    step.set(3);
    fixture.detectChanges();
    expect(buttons()).toEqual(['Entrar']);
    vi.advanceTimersByTime(500);
    // Replacing the getter fires no event, so the test has to dispatch `visibilitychange` itself.
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    document.dispatchEvent(new Event('visibilitychange'));
    vi.advanceTimersByTime(5000);
    // Must come before the event, or the component would still find the page hidden.
    hidden.mockRestore();
    document.dispatchEvent(new Event('visibilitychange'));
    // The 500 ms from before the interruption don't count: 500 + 999 is more than a second, yet
    // nothing is emitted until a full second has passed since the return.
    vi.advanceTimersByTime(999);
    expect(said).toEqual([]);
    vi.advanceTimersByTime(1);
    press('Entrar');
    expect(said).toEqual(['goFinal by itself', 'goFinal']);

    // The press opens the last page and starts its timer, which the removal must cancel.
    const other = setup(2);
    other.press('Concluir');
    other.fixture.destroy();
    vi.advanceTimersByTime(1000);
    expect(other.said).toEqual(['goNext']);
  });
});
