import { TestBed } from '@angular/core/testing';
import { provideBackEnds } from '@app/testing/back-ends';
import { CaptchaComponent } from '@app/ui-kit/captcha/captcha.component';

describe('captcha', () => {
  afterEach(() => vi.unstubAllGlobals());

  it('can be tried again until its script has come, which a content blocker may empty', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
    const fixture = TestBed.createComponent(CaptchaComponent);
    const captcha: HTMLElement = fixture.nativeElement;
    const scripts = document.getElementsByTagName('script');
    let answered = scripts.length;
    const answer = async (event: string) => {
      await vi.waitFor(() => expect(scripts.length).toBeGreaterThan(answered));
      scripts.item(answered)?.dispatchEvent(new Event(event));
      answered = scripts.length;
      return fixture.whenStable();
    };

    for (const event of ['error', 'load']) {
      await answer(event);
      await vi.waitFor(() => expect(captcha.textContent).toContain('Não foi possível carregar'));
      captcha.querySelector('button')?.click();
      await fixture.whenStable();
      expect(captcha.textContent).not.toContain('Não foi possível carregar');
    }

    const render = vi.fn();
    vi.stubGlobal('grecaptcha', { ready: (then: () => void) => then(), render });
    await answer('load');
    await vi.waitFor(() => expect(render).toHaveBeenCalledOnce());
    expect(captcha.querySelector('button')).toBeNull();
  });
});
