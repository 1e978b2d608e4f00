/*
 * Tests the remaining-time pipe alone, then the whole coupon, against a frozen clock. The coupon
 * tests go through `setup`, which binds the inputs, records each emission of `changed` and returns
 * a `press` helper that clicks the tile and renders the result.
 */
import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideBackEnds } from '@app/testing/back-ends';
import { CupomComponent } from '@app/ui-kit/cupom/cupom.component';
import { TimeToEndPipe } from '@app/ui-kit/cupom/time-to-end.pipe';

const now = new Date('2026-03-10T12:00:00Z');
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
/**
 * Counts from the fixed `now`, not from the clock, because the table of `it.each` is built before
 * `beforeEach` installs the fake timers.
 */
const ahead = (milliseconds: number) => new Date(now.getTime() + milliseconds);

describe('coupon', () => {
  beforeEach(() => vi.useFakeTimers({ now }));
  afterEach(() => vi.useRealTimers());

  // The limit is 86,400 seconds: 24 hours less one second still reads as hours, exactly 24 hours
  // reads as a date. With `force`, 26h5min is 93,900 seconds, and the remainder after a full day
  // is 7,500, hence 2h5min. Leftover seconds are dropped, and a past date loses its sign.
  it.each([
    [ahead(2 * HOUR + 5 * MINUTE + 40_000), false, '2h5min'],
    [ahead(24 * HOUR - 1000), false, '23h59min'],
    [ahead(24 * HOUR), false, '11/03/2026'],
    [ahead(13 * HOUR + 24 * HOUR), false, '12/03/2026'],
    [ahead(26 * HOUR + 5 * MINUTE), true, '2h5min'],
    [ahead(-61 * MINUTE), false, '1h1min'],
    [new Date('?'), false, '--h--min'],
  ])('%s (hours always: %s) reads %s', (date, force, text) =>
    expect(new TimeToEndPipe().transform(date, force)).toBe(text),
  );

  // `inputs` is spread last, so it overrides the defaults. A key that is present with the value
  // undefined counts too, which is how a test removes the expiry date.
  const setup = (inputs: Record<string, unknown> = {}, isApp = true) => {
    TestBed.configureTestingModule({ providers: [provideBackEnds({ isApp })] });
    const checked = signal(true);
    const changes: boolean[] = [];
    const fixture = TestBed.createComponent(CupomComponent, {
      bindings: [
        ...Object.entries({ clickable: true, created: ahead(-24 * HOUR), validade: ahead(72 * HOUR), ...inputs }).map(
          ([name, value]) => inputBinding(name, () => value),
        ),
        inputBinding('checked', checked),
        outputBinding<boolean>('changed', (value) => changes.push(value)),
      ],
    });
    fixture.detectChanges();
    const tile: HTMLElement = fixture.nativeElement;
    const press = () => {
      tile.querySelector<HTMLElement>('.tile')?.click();
      fixture.detectChanges();
    };
    return { fixture, checked, changes, tile, press };
  };

  it('emits presses, but not the first value that the page binds', () => {
    const { fixture, checked, changes, tile, press } = setup();
    expect(tile.querySelector('.is-checked')).not.toBeNull();
    press();
    // The second click of a double press is ignored: it would undo the first.
    tile.querySelector('.tile')?.dispatchEvent(new MouseEvent('click', { detail: 2 }));
    // The press has already unchecked the coupon, so binding false emits nothing. It is still
    // needed: the signal holds true until then, and setting true again would not count as a
    // change.
    checked.set(false);
    fixture.detectChanges();
    checked.set(true);
    fixture.detectChanges();
    expect(changes).toEqual([false, true]);
  });

  // The setter of `checked` returns early while `disabled` is true, so there is nothing to emit.
  it('does not change while disabled', () => {
    const { changes, press } = setup({ disabled: true });
    press();
    expect(changes).toEqual([]);
  });

  it.each([true, false])('says that it has expired (phone app: %s)', (isApp) => {
    // Stubbed before `setup`, because the coupon reads `isDesktop` just once, while it is created.
    vi.stubGlobal('innerWidth', 1280);
    const { tile } = setup({ validade: ahead(-61 * MINUTE) }, isApp);
    expect(tile.querySelector('.end')?.textContent?.trim()).toBe('Expirado');
    vi.unstubAllGlobals();
  });

  it('shows no end if it never expires', () => {
    expect(setup({ validade: undefined }).tile.querySelector('.end')).toBeNull();
  });

  // The coupon started 24 hours ago and ends in 72, so 24 / 96 = 0.25 of its time is over.
  it('shows how much of its time has passed', () => {
    expect(setup().tile.querySelector<HTMLElement>('.fill')?.style.transform).toBe('scaleX(0.25)');
  });
});
