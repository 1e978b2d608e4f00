import { TestBed } from '@angular/core/testing';
import { provideBackEnds } from '@app/testing/back-ends';
import { espero } from '@app/testing/espero';
import { CaptchaComponent } from '@app/ui-kit/captcha/captcha.component';

describe('captcha', () => {
  afterEach(() => vi.unstubAllGlobals());

  it('can be tried again until its script has loaded; a content blocker may have emptied the script', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
    // Tests share the document: remove the scripts that earlier tests have added.
    const scripts = () => [...document.querySelectorAll('script[src*="recaptcha"]')];
    for (const earlier of scripts()) earlier.remove();
    const fixture = TestBed.createComponent(CaptchaComponent);
    const captcha: HTMLElement = fixture.nativeElement;
    const answer = (event: string) => {
      for (const script of scripts()) {
        script.remove();
        script.dispatchEvent(new Event(event));
      }
    };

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
    vi.stubGlobal('grecaptcha', { ready: (then: () => void) => then(), render });
    await espero(() => {
      answer('load');
      expect(render).toHaveBeenCalledOnce();
    });
    await fixture.whenStable();
    expect(captcha.querySelector('button')).toBeNull();
  });
});
