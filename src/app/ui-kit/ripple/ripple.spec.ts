/*
 * Tests the ripple on a button inside a card that has a ripple too, so one press can reach both
 * hosts. Fake timers control the delayed growth and removal of the circle.
 */
import { Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

@Component({
  imports: [RippleModule],
  template: `
    <div id="card" qorRipple>
      <button id="button" qorRipple rippleColor="color-primary-main" [rippleDisabled]="disabled()">+</button>
    </div>
  `,
})
class CardComponent {
  readonly disabled = signal(false);
}

describe('ripple', () => {
  let fixture: ComponentFixture<CardComponent>;
  const element = (id: string): HTMLElement => fixture.nativeElement.querySelector(`#${id}`);
  // `:scope >` limits the search to the host's own container; otherwise the card would also find
  // the circle of the button within it.
  const circle = (id: string) => element(id).querySelector<HTMLElement>(':scope > .qor-ripple-container > .qor-ripple');
  // The event has to bubble, or the card would never receive a press on the button.
  const mouse = (type: string, at: MouseEventInit = {}) =>
    element('button').dispatchEvent(new MouseEvent(type, { bubbles: true, ...at }));

  beforeEach(() => {
    vi.useFakeTimers();
    fixture = TestBed.createComponent(CardComponent);
    fixture.detectChanges();
  });
  afterEach(() => vi.useRealTimers());

  it('answers on the innermost enabled host only', () => {
    mouse('mousedown');
    expect([circle('button') !== null, circle('card') !== null]).toEqual([true, false]);
    mouse('mouseup');
    // The circle is removed 300 ms after the release, the default `rippleTime`.
    vi.advanceTimersByTime(300);
    expect(circle('button')).toBeNull();

    // A disabled directive returns before it marks the event, so the card answers instead.
    fixture.componentInstance.disabled.set(true);
    fixture.detectChanges();
    mouse('mousedown');
    expect([circle('button') !== null, circle('card') !== null]).toEqual([false, true]);
  });

  it('covers the whole host from the point of the press', () => {
    const box = { left: 10, top: 20, width: 100, height: 40 } as DOMRect;
    vi.spyOn(element('button'), 'getBoundingClientRect').mockReturnValue(box);
    mouse('mousedown', { clientX: 10, clientY: 20 });
    // The position and size are set in a timeout without delay, which runs here.
    vi.advanceTimersByTime(0);

    const { left, top, width, background } = circle('button')?.style ?? {};
    // The diameter is 3 * 100 = 300. The press is at the host's corner, so left and top are 0 -
    // 150. The radius of 150 exceeds the diagonal of about 108.
    expect({ left, top, width, background }).toEqual({
      left: '-150px',
      top: '-150px',
      width: '300px',
      background: 'var(--qor-color-primary-main)',
    });
  });
});
