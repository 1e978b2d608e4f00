/*
 * Checks the modal both as ModalService opens it and as a page uses it in its own template: what
 * closes it, what it reports, when its content goes, and where the focus is. The helper open shows
 * a component through the service and returns a list that records the events of closeClick. The
 * helper pass first runs the pending effects and then moves the fake clock. Two times matter
 * throughout: 200 ms for the closing animation, and 200 ms plus TIME_TO_SEE, before which a click
 * beside the box is ignored.
 */
import { Component, input, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { ModalService } from '@app/core/overlays/modal.service';
import { PageModule } from '@app/core/overlays/page.module';
import { provideBackEnds } from '@app/testing/back-ends';
import { SimpleTextFormModule } from '@app/ui-kit/simple-text-form/simple-text-form.module';

/**
 * Content with a heading that names the modal, a field that can take the focus and a disabled
 * button that can't. Its whole text is the title followed by the button's text, for example
 * "ParcelasNão".
 */
@Component({ selector: 'qor-parcelas', template: '<h2>{{ titulo() }}</h2><input /><button disabled>Não</button>' })
class ParcelasComponent {
  readonly titulo = input('');
}

describe('modal', () => {
  const target = document.createElement('div');
  target.id = 'component-injector-target';
  // Has the focus before the modal opens, and should get it back afterwards. It is outside the
  // target div, and so outside the modal.
  const opener = document.createElement('button');

  beforeEach(() => {
    vi.useFakeTimers();
    document.body.append(opener, target);
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
  });
  afterEach(() => {
    vi.restoreAllMocks();
    vi.useRealTimers();
    target.remove();
    opener.remove();
  });

  const frame = () => target.querySelector<HTMLElement>('qor-modal');
  const contents = () => [...target.querySelectorAll('qor-parcelas')].map((content) => content.textContent.trim());
  const pass = (time: number) => {
    // The modal starts its closing timer in an effect. Without this tick, the clock would move on
    // before the timer exists, and the content would seem to stay too long.
    TestBed.tick();
    vi.advanceTimersByTime(time);
  };
  const open = (titulo: string, options?: Parameters<ModalService['openModal']>[1]) => {
    const service = TestBed.inject(ModalService);
    service.openModal(ParcelasComponent, options)?.setInput('titulo', titulo);
    const said: string[] = [];
    // Subscribe only after the opening: each opening completes the previous stream and creates a
    // new one.
    service.closeClick.subscribe({ next: () => said.push('closed'), complete: () => said.push('end') });
    TestBed.tick();
    return said;
  };

  it('lets a press inside move the focus, and a press beside its box not', () => {
    const said = open('Parcelas');
    const press = (on: Element | null | undefined) =>
      on?.dispatchEvent(new MouseEvent('mousedown', { bubbles: true, cancelable: true }));
    // dispatchEvent returns false if a handler has prevented the default action, which here is the
    // move of the focus. The second press also leaves the modal with the note that the last press
    // began inside.
    expect([press(frame()), press(frame()?.querySelector('input'))]).toEqual([false, true]);

    // From exactly this time on, a click is no longer too early. So the next click is ignored for
    // one reason alone: the last press began in the field.
    pass(200 + TIME_TO_SEE);
    frame()?.click(); // the end of a drag that has begun in the field
    expect(said).toEqual([]);
    press(frame());
    frame()?.click();
    expect(said).toEqual(['closed']);
  });

  it('says once that the customer closed it, and drops the content after the animation', async () => {
    const service = TestBed.inject(ModalService);
    await expect(service.clearModal()).resolves.toBe(true);
    const said = open('Parcelas');
    expect([contents(), service.isOpened()]).toEqual([['ParcelasNão'], true]);

    frame()?.click(); // ignored, because a press right after the opening is meant for the page
    pass(200 + TIME_TO_SEE);
    expect([said, service.isOpened()]).toEqual([[], true]);
    frame()?.click();
    // The closing is reported at once, but the content stays until the animation ends: it is still
    // there after 199 ms and gone after 200 ms.
    pass(199);
    expect([said, service.isOpened(), contents().length]).toEqual([['closed'], false, 1]);
    pass(1);
    expect(contents()).toEqual([]);
    await expect(service.clearModal()).resolves.toBe(true);
  });

  it('resolves its clearing after the animation', async () => {
    const service = TestBed.inject(ModalService);
    const said = open('Parcelas');
    // Reads the contents at the moment the promise resolves, to show that the component has been
    // removed by then. The stream has only ended, without a closing, because the code and not the
    // customer closed the modal.
    const cleared = service.clearModal().then(() => contents());
    expect([said, service.isOpened()]).toEqual([['end'], false]);
    pass(200);
    expect(await cleared).toEqual([]);
  });

  it.each([0, 100])('keeps what is opened %i ms after a clearing', async (time) => {
    const service = TestBed.inject(ModalService);
    open('Um');
    const cleared = service.clearModal();
    // At 0 ms there must be no tick, so that the modal opens again before its effect has seen it
    // closed. At 100 ms the closing timer is already running and must be cancelled by the new
    // opening. In both cases the opening removes the first component, which resolves the earlier
    // clearing.
    if (time) pass(time);
    open('Dois');
    pass(1000);
    expect([contents(), service.isOpened()]).toEqual([['DoisNão'], true]);
    await expect(cleared).resolves.toBe(true);
  });

  it('begins anew with each opening: what an earlier one forbade is allowed again', () => {
    const service = TestBed.inject(ModalService);
    open('Um', { disabled: true, fullscreen: true, showCloseButton: false });
    frame()?.click();
    service.clearIfAllowed();
    expect([service.isOpened(), service.canClose()]).toEqual([true, false]);

    // No options are given, so each one must return to its default: the close button is back, the
    // modal isn't fullscreen and it may be closed.
    const said = open('Dois');
    expect(frame()?.matches(':not(.fullscreen):has(.close)')).toBe(true);
    service.clearIfAllowed();
    expect([said, service.isOpened()]).toEqual([['closed', 'end'], false]);
  });

  it.each([
    {
      device: 'phone',
      userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X) Mobile/15E148',
      bottom: true,
    },
    { device: 'desktop browser', userAgent: 'Mozilla/5.0 (X11; Linux x86_64) Chrome/140.0', bottom: false },
  ])('is a sheet at the bottom of a $device: $bottom', ({ userAgent, bottom }) => {
    // Must come before the opening, because the modal finds out only once, when it is created,
    // whether it is on a phone.
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
    open('Parcelas', { bottom: true });
    expect(frame()?.classList.contains('bottom')).toBe(bottom);
  });

  it('has a name, holds the focus, and gives it back', () => {
    opener.focus();
    open('Parcelas');
    expect(frame()?.ariaLabel).toBe('Parcelas');
    expect(frame()?.contains(document.activeElement)).toBe(true);

    /** Moves the focus as the Tab key does, and returns the element that gets it. */
    const step = (direction: 1 | -1) => {
      // Collects in document order what the Tab key can reach. The element with the focus is
      // included even if Tab can't reach it, so that the step has a place to start from.
      const stops = [...document.querySelectorAll<HTMLElement>('*')].filter(
        (element) => element === document.activeElement || (element.tabIndex >= 0 && !element.matches(':disabled')),
      );
      stops[stops.findIndex((stop) => stop === document.activeElement) + direction]?.focus();
      return document.activeElement?.tagName + (document.activeElement?.textContent.trim() ?? '');
    };
    // The focus goes round between the field and the close button. It skips the disabled button
    // and never gets to the opener.
    expect([step(1), step(1), step(1)]).toEqual(['INPUT', 'BUTTONFechar', 'INPUT']);
    expect([step(-1), step(-1), step(-1)]).toEqual(['BUTTONFechar', 'INPUT', 'BUTTONFechar']);

    // New content in the open modal gets the focus, and gives the modal a new name.
    open('Outro');
    expect(frame()?.ariaLabel).toBe('Outro');
    expect(frame()?.contains(document.activeElement)).toBe(true);

    // The focus returns to the opener even though the content was replaced while the modal was
    // open. It does so at the closing, without waiting for the animation.
    void TestBed.inject(ModalService).clearModal();
    TestBed.tick();
    expect(document.activeElement).toBe(opener);

    // If the opener is gone, the heading of the open page gets the focus.
    open('Parcelas');
    opener.remove();
    target.insertAdjacentHTML(
      'afterbegin',
      '<ion-router-outlet><main><h1 tabindex="-1">Loja</h1></main></ion-router-outlet>',
    );
    void TestBed.inject(ModalService).clearModal();
    TestBed.tick();
    expect(document.activeElement?.textContent).toBe('Loja');
  });

  it('keeps the focus when its content changes, but leaves a closed keyboard closed', async () => {
    open('Seu CEP');
    const content = frame()?.querySelector('qor-parcelas');
    const field = content?.querySelector('input');
    field?.focus();
    // With the focus on no field, a change of the content must not move it back into the modal. On
    // a phone, that could open the keyboard again.
    field?.blur();
    content?.append('CEP inválido');
    await Promise.resolve();
    expect(document.activeElement).toBe(document.body);

    field?.focus();
    // This removes the very field that has the focus. The new heading must get the focus and name
    // the modal. The await gives the reaction to the change time to run, as it comes after the
    // current code.
    content?.replaceChildren(Object.assign(document.createElement('h2'), { textContent: 'Não atendemos' }));
    await Promise.resolve();
    expect(frame()?.ariaLabel).toBe('Não atendemos');
    expect(document.activeElement?.textContent).toBe('Não atendemos');
  });

  it('gives the focus back although a field has taken it first', () => {
    // The modal exists only while open is true, so it is created with its field and later removed
    // as a whole. The field takes the focus on its own during the opening, and the opener must be
    // remembered all the same.
    @Component({
      imports: [PageModule, SimpleTextFormModule],
      template: '@if (open()) { <qor-modal [(open)]="open"><qor-simple-text-form autofocus /></qor-modal> }',
    })
    class NoteComponent {
      readonly open = signal(false);
    }
    const fixture = TestBed.createComponent(NoteComponent);
    document.body.append(fixture.nativeElement as HTMLElement);
    opener.focus();
    fixture.componentInstance.open.set(true);
    TestBed.tick();
    expect(document.activeElement?.tagName).toBe('INPUT');
    fixture.componentInstance.open.set(false);
    TestBed.tick();
    expect(document.activeElement).toBe(opener);
  });

  it('serves a page in its own template, time and again', () => {
    // The modal closes itself, and open is bound in one direction only, so the page must set its
    // own signal to false on closeClick. If that stayed true, setting it to true again would
    // change nothing and the modal would not reopen.
    @Component({
      imports: [PageModule],
      template: `<qor-modal [open]="open()" (closeClick)="open.set(false)" (afterClose)="closed.set(closed() + 1)"
        >Oi</qor-modal
      >`,
    })
    class PageComponent {
      readonly open = signal(false);
      readonly closed = signal(0);
    }
    const fixture = TestBed.createComponent(PageComponent);
    const { open, closed } = fixture.componentInstance;
    const modal = () => fixture.nativeElement.querySelector('qor-modal') as HTMLElement;
    fixture.detectChanges();
    // A modal that starts closed emits afterClose once after 200 ms. Let this happen and reset the
    // count, so that the loop counts real closings only.
    pass(200);
    closed.set(0);

    for (const time of [1, 2]) {
      open.set(true);
      fixture.detectChanges();
      expect(modal().matches('.show')).toBe(true);
      pass(200 + TIME_TO_SEE);
      modal().click();
      fixture.detectChanges();
      pass(200);
      // One more afterClose for each round. Content from a page's template stays after the
      // closing, unlike a component that the service has shown.
      expect([modal().matches('.show'), closed(), modal().textContent]).toEqual([false, time, 'OiFechar']);
    }
  });
});
