/*
 * Tests both tab groups through the buttons that a customer presses. Two small pages host the
 * groups and record each `tabChange` in `changes`. `setup` renders one of them and returns helpers
 * that press a header and read which headers and panes are active.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

@Component({
  imports: [TabsModule],
  template: `
    <qor-tab-group (tabChange)="changes.push($event)">
      <qor-tab label="A" disabled>a</qor-tab>
      <qor-tab label="B">b</qor-tab>
      <qor-tab label="C">c</qor-tab>
    </qor-tab-group>
  `,
})
class PhoneComponent {
  readonly changes: number[] = [];
}

/**
 * The second pane has no `showParent`, so it belongs below the parent header of the first, "Pagar
 * online".
 */
@Component({
  imports: [TabsModule],
  template: `
    <qor-tab-group-desktop [initialIndex]="2" [preventEmitTabChangeOnInit]="quiet" (tabChange)="changes.push($event)">
      <qor-tab showParent label="Pagar online" chidrenLabel="Cartão">a</qor-tab>
      <qor-tab chidrenLabel="Pix">b</qor-tab>
      <qor-tab label="Pagar na entrega">c</qor-tab>
    </qor-tab-group-desktop>
  `,
})
class WideComponent {
  readonly quiet: boolean = true;
  readonly changes: number[] = [];
}

describe('tab groups', () => {
  // Fake timers let a test skip the time after a drag without waiting.
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  const setup = <Page extends { changes: number[] }>(page: new () => Page) => {
    const fixture = TestBed.createComponent(page);
    fixture.detectChanges();
    const element: HTMLElement = fixture.nativeElement;
    const press = (label: string) => {
      // If no button has this label, `?.` skips the click silently, and only the expectations can
      // reveal it.
      [...element.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === label)?.click();
      fixture.detectChanges();
    };
    const selected = () => [...element.querySelectorAll('[aria-current]')].map(({ textContent }) => textContent.trim());
    // Hidden panes stay in the document with their text, so only the missing `inert` tells which
    // pane is shown.
    const shown = () => [...element.querySelectorAll('qor-tab:not([inert])')].map(({ textContent }) => textContent);
    return { element, changes: fixture.componentInstance.changes, press, selected, shown };
  };

  it('starts on the first enabled pane without an event, and emits each later choice once', () => {
    const { changes, press, selected, shown } = setup(PhoneComponent);
    expect([selected(), shown(), changes]).toEqual([['B'], ['b'], []]);
    // A is disabled and B is already selected, so only C emits. Its index is 2 because disabled
    // panes count too.
    press('A');
    press('B');
    press('C');
    expect([selected(), shown(), changes]).toEqual([['C'], ['c'], [2]]);
  });

  it('takes no click that ends a drag', () => {
    const { element, changes, press } = setup(PhoneComponent);
    const row = element.querySelector('.headers');
    // These events carry no coordinates: a move over no distance already makes the group drop the
    // next click.
    for (const type of ['mousedown', 'mousemove', 'mouseup']) row?.dispatchEvent(new MouseEvent(type));
    press('C');
    expect(changes).toEqual([]);
    vi.advanceTimersByTime(50);
    press('C');
    expect(changes).toEqual([2]);
  });

  it('moves the row that is pressed, if there are several', () => {
    const rows = [setup(PhoneComponent), setup(PhoneComponent)].map(({ element }) => element.querySelector('.headers'));
    // The pointer goes from 50 to 20, so the first row scrolls by 50 - 20 = 30, and the second
    // stays at 0.
    rows[0]?.dispatchEvent(new MouseEvent('mousedown', { clientX: 50 }));
    rows[0]?.dispatchEvent(new MouseEvent('mousemove', { clientX: 20 }));
    expect(rows.map((row) => row?.scrollLeft)).toEqual([30, 0]);
  });

  it('marks the parent header while any pane below it is selected', () => {
    const { changes, press, selected } = setup(WideComponent);
    expect([selected(), changes]).toEqual([['Pagar na entrega'], []]);
    press('Pix');
    expect([selected(), changes]).toEqual([['Pagar online', 'Pix'], [1]]);
  });
});
