import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { ImageComponent } from '@app/ui-kit/image/image.component';

const builtIn = '../assets/images/default_image_md.png';

describe('picture', () => {
  const setup = (inputs: Record<string, unknown>) => {
    const imageUrl = signal('a.png');
    const hidden: boolean[] = [];
    const fixture = TestBed.createComponent(ImageComponent, {
      bindings: [
        inputBinding('imageUrl', imageUrl),
        ...Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value)),
        outputBinding<boolean>('notShowingImage', (isHidden) => hidden.push(isHidden)),
      ],
    });
    fixture.detectChanges();
    const picture = (): HTMLImageElement | null => fixture.nativeElement.querySelector('img');
    /** The addresses shown after each of so many failures. */
    const fail = (times: number) =>
      Array.from({ length: times }, () => {
        picture()?.dispatchEvent(new Event('error'));
        fixture.detectChanges();
        return picture()?.getAttribute('src');
      });
    return { fixture, imageUrl, hidden, picture, fail };
  };

  it.each([
    ['nothing given', {}, [builtIn, builtIn]],
    [
      'fallback, default, built-in',
      { fallbackImageUrl: 'b.png', defaultImageUrl: 'c.png' },
      ['b.png', 'c.png', builtIn],
    ],
    ['a fallback that has just failed', { fallbackImageUrl: 'a.png', defaultImageUrl: 'c.png' }, ['c.png', builtIn]],
    ['the default of its size', { size: 'sm' }, ['../assets/images/default_image_sm.png']],
  ])('falls back in order: %s', (_, inputs, addresses) => {
    const { fail, hidden } = setup(inputs);
    expect(fail(addresses.length)).toEqual(addresses);
    expect(hidden).toEqual(addresses.map(() => false));
  });

  it('goes once its fallback has failed too, where the owner asks for it', () => {
    const { fail, hidden, picture } = setup({ hiddenOnError: true, fallbackImageUrl: 'b.png' });
    fail(2);
    expect(hidden).toEqual([false, true]);
    expect(picture()).toBeNull();
  });

  it('starts the chain afresh with a new address', () => {
    const { fixture, fail, imageUrl } = setup({ fallbackImageUrl: 'b.png' });
    fail(2);
    imageUrl.set('d.png');
    fixture.detectChanges();
    expect(fail(1)).toEqual(['b.png']);
  });

  it('covers its place until it has loaded', () => {
    const { fixture, picture } = setup({});
    const placeholder = () => fixture.nativeElement.querySelector('qor-base-skeleton');
    expect(placeholder()).not.toBeNull();
    picture()?.dispatchEvent(new Event('load'));
    fixture.detectChanges();
    expect(placeholder()).toBeNull();
  });

  describe('that has failed', () => {
    let searches: HTMLImageElement[];

    beforeEach(() => {
      searches = [];
      vi.useFakeTimers();
      vi.stubGlobal('Image', function Image() {
        const search = document.createElement('img');
        searches.push(search);
        return search;
      });
    });
    afterEach(() => {
      vi.useRealTimers();
      vi.unstubAllGlobals();
      vi.restoreAllMocks();
    });

    const answer = async (event: 'load' | 'error') => {
      searches.at(-1)?.dispatchEvent(new Event(event));
      await vi.advanceTimersByTimeAsync(0);
    };

    it('comes once the network is back, and not before it has loaded', async () => {
      const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
      const { fixture, fail, hidden, picture } = setup({ hiddenOnError: true });
      fail(1);
      await vi.advanceTimersByTimeAsync(600_000);
      expect(searches).toEqual([]);

      network.mockReturnValue(true);
      avisarDeVolta();
      fixture.detectChanges();
      expect(searches.map(({ src }) => src)).toEqual([expect.stringMatching(/a\.png$/)]);
      expect(picture()).toBeNull();

      await answer('load');
      fixture.detectChanges();
      expect(picture()?.getAttribute('src')).toBe('a.png');
      expect(hidden).toEqual([true, false]);
    });

    it('is looked for a few times, not while the page starts, and no more when another has taken its place', async () => {
      const { fixture, fail, imageUrl } = setup({});
      const chances = async (times: number) => {
        for (let time = 0; time < times; time += 1) {
          avisarDeVolta();
          await answer('error');
          await vi.advanceTimersByTimeAsync(1000);
        }
      };
      fail(1);
      await chances(4);
      expect(searches).toHaveLength(0);
      await chances(900);
      expect(searches).toHaveLength(4);

      imageUrl.set('d.png');
      fixture.detectChanges();
      fail(1);
      imageUrl.set('e.png');
      fixture.detectChanges();
      await chances(900);
      expect(searches).toHaveLength(4);
    });
  });
});
