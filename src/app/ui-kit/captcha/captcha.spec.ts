/*
 * Checks how the captcha component recovers when its script fails, arrives empty or is late. The
 * tests play the part of the browser: they send `load` and `error` events to the script elements
 * and stub the global `grecaptcha`.
 */
import { TestBed } from '@angular/core/testing';
import { provideBackEnds } from '@app/testing/back-ends';
import { espero } from '@app/testing/espero';
import { CaptchaComponent } from '@app/ui-kit/captcha/captcha.component';

// Tests share the document: each one must remove the scripts that earlier tests have added.
const scripts = () => [...document.querySelectorAll('script[src*="recaptcha"]')];

describe('captcha', () => {
  beforeEach(() => {
    for (const earlier of scripts()) earlier.remove();
    // The component logs each failed attempt, which is expected here.
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
  });
  // A stub left behind would let the next test's component render at once, without adding a
  // script.
  afterEach(() => vi.unstubAllGlobals());

  it('can be tried again until its script has loaded; a content blocker may have emptied the script', async () => {
    const fixture = TestBed.createComponent(CaptchaComponent);
    const captcha: HTMLElement = fixture.nativeElement;
    // Removes each script before answering it, so that a repeated call doesn't answer the same
    // attempt twice.
    const answer = (event: string) => {
      for (const script of scripts()) {
        script.remove();
        script.dispatchEvent(new Event(event));
      }
    };

    // `error` is a failed request; `load` without a `grecaptcha` is an emptied script.
    for (const event of ['error', 'load']) {
      await espero(() => {
        answer(event);
        expect(captcha.textContent).toContain('Não foi possível carregar');
      });
      captcha.querySelector('button')?.click();
      await fixture.whenStable();
      expect(captcha.textContent).not.toContain('Não foi possível carregar');
    }

    const render = vi.fn();
    // Stubbed only after the last press, so this third attempt has already added its script and
    // must finish through `onload`.
    vi.stubGlobal('grecaptcha', { ready: (then: () => void) => then(), render });
    await espero(() => {
      answer('load');
      expect(render).toHaveBeenCalledOnce();
    });
    await fixture.whenStable();
    expect(captcha.querySelector('button')).toBeNull();
  });

  it('can be tried again if its script neither loads nor fails, and then uses the script if it has loaded late', async () => {
    // Must come before the component is created, so that its time limit of 15 seconds runs on the
    // fake clock.
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    const fixture = TestBed.createComponent(CaptchaComponent);
    const captcha: HTMLElement = fixture.nativeElement;
    await vi.advanceTimersByTimeAsync(14_000);
    expect([scripts().length, captcha.textContent.trim()]).toEqual([1, '']);
    // Now at 16 seconds, past the limit.
    await vi.advanceTimersByTimeAsync(2000);
    expect(captcha.textContent).toContain('Não foi possível carregar');

    const render = vi.fn();
    vi.stubGlobal('grecaptcha', { ready: (then: () => void) => then(), render });
    // The first attempt has already failed, so its late script must not render anything by itself.
    scripts()[0]?.dispatchEvent(new Event('load'));
    await vi.advanceTimersByTimeAsync(100);
    expect(render).not.toHaveBeenCalled();
    captcha.querySelector('button')?.click();
    await vi.advanceTimersByTimeAsync(100);
    // One rendering and still one script: the retry has found the global object and added no
    // second element.
    expect([render.mock.calls.length, scripts().length, captcha.textContent.trim()]).toEqual([1, 1, '']);
  });
});
