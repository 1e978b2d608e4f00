/*
 * Runs the real service in the test's window, whose width is mocked, and checks three things: what
 * `isDesktop$` emits, what the phone app is shown, and which user agents count as phones. Each
 * test calls `setup` before `resize`, because the service hears of a new width only through the
 * listener that its constructor adds.
 */
import { TestBed } from '@angular/core/testing';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { IsApp } from '@app/core/environment/tokens';

describe('layout', () => {
  afterEach(() => vi.restoreAllMocks());

  const resize = (width: number) => {
    vi.spyOn(window, 'innerWidth', 'get').mockReturnValue(width);
    // Setting the width alone changes nothing: the service reads `innerWidth` again only on this
    // event.
    window.dispatchEvent(new Event('resize'));
  };
  const setup = (isApp: boolean) => {
    TestBed.configureTestingModule({ providers: [{ provide: IsApp, useValue: isApp }] });
    return TestBed.inject(LayoutUtilsService);
  };

  it('tells every listener of a browser window whether it is wide, now and after each change', () => {
    const layout = setup(false);
    resize(1025);
    const heard: [listener: string, wide: boolean][] = [];
    layout.isDesktop$.subscribe((wide) => heard.push(['a', wide]));
    layout.isDesktop$.subscribe((wide) => heard.push(['b', wide]));
    resize(1024);
    resize(800);
    // The limit itself is not wide: 1025 gives 1, 1024 gives 0. The step from 1024 to 800 is still
    // emitted, as `isDesktop$` drops no repeated values.
    expect(heard.map(([listener, wide]) => listener + Number(wide)).join(' ')).toBe('a1 b1 a0 b0 a0 b0');
    expect(layout.isSite()).toBe(true);
  });

  it('gives the phone app the phone layout at any width', () => {
    const layout = setup(true);
    resize(1600);
    expect([layout.isMobile(), layout.isDesktop(), layout.isSite()]).toEqual([true, false, false]);
  });

  // An Android tablet differs from a phone by the missing "Mobile" after "Android". The third
  // text, cut to `SGH-E250/1.0`, matches only by its first four characters.
  it.each([
    [true, 'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/126.0 Mobile Safari/537.36'],
    [true, 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148'],
    [true, 'SAMSUNG-SGH-E250/1.0'.replace('SAMSUNG-', '')],
    [false, 'Mozilla/5.0 (Linux; Android 14; SM-X710) AppleWebKit/537.36 Chrome/126.0 Safari/537.36'],
    [false, 'Mozilla/5.0 (iPad; CPU OS 12_2 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148'],
    [false, 'Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 Chrome/126.0 Safari/537.36'],
  ])('a phone: %s, %s', (phone, userAgent) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
    expect(setup(false).isMobile()).toBe(phone);
  });
});
