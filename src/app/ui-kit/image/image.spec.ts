/*
 * Checks how `ImageComponent` reacts when its picture fails, loads or gets a new address. Nothing
 * depends on real downloads: `setup` binds the inputs and records `notShowingImage`, and the tests
 * dispatch `error` and `load` events on the `img` themselves. The last test also replaces the
 * global `Image`, so that tries made out of sight can be counted and answered by hand.
 */
import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { ImageComponent } from '@app/ui-kit/image/image.component';

const builtIn = '../assets/images/default_image_md.png';

describe('picture', () => {
  const setup = (inputs: Record<string, unknown>) => {
    // A signal, unlike the constant `inputs`, so that a test can change the address of a picture
    // that is already shown.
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
    /** Returns the picture's URL after each failure. */
    const fail = (times: number) =>
      Array.from({ length: times }, () => {
        // Once the picture is hidden there is no `img`: no event is sent, and the result for that
        // round is undefined.
        picture()?.dispatchEvent(new Event('error'));
        fixture.detectChanges();
        return picture()?.getAttribute('src');
      });
    return { fixture, imageUrl, hidden, picture, fail };
  };

  // The last item of a row holds the `src` expected after each failure in turn. With `a.png` as
  // both address and fallback, the first failure already leads to `c.png`, because an address that
  // has just failed isn't tried again. In the first row the built-in picture stays when it fails
  // itself.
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
    // One event per failure: three addresses give three times false.
    expect(hidden).toEqual(addresses.map(() => false));
  });

  it('with `hiddenOnError`, is hidden once its fallback has failed too', () => {
    const { fail, hidden, picture } = setup({ hiddenOnError: true, fallbackImageUrl: 'b.png' });
    fail(2);
    // The first failure shows `b.png`, so false is emitted; the second leaves nothing to show.
    expect(hidden).toEqual([false, true]);
    expect(picture()).toBeNull();
  });

  it('tries the fallback and the default again for a new address', () => {
    const { fixture, fail, imageUrl } = setup({ fallbackImageUrl: 'b.png' });
    // The first failure uses up `b.png` and the second ends at the built-in picture, so getting
    // `b.png` again below proves that the order has started over.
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

  it('is loaded again in the background after a failure, but not for ever, nor after it has got a new address', () => {
    const { fixture, fail, hidden, imageUrl, picture } = setup({ hiddenOnError: true });
    const inBackground: HTMLImageElement[] = [];
    // Has to be a `function`, because an arrow function can't be called with `new`. As it returns
    // an object, `new Image()` yields that recorded element.
    vi.stubGlobal('Image', function () {
      const image = document.createElement('img');
      inBackground.push(image);
      return image;
    });
    onTestFinished(() => void vi.unstubAllGlobals());
    const networkBack = (times: number) => {
      // Empties the array that the stub fills, so each call returns only its own tries.
      inBackground.length = 0;
      for (let time = 0; time < times; time += 1) avisarDeVolta();
      return inBackground.map((image) => image.getAttribute('src'));
    };
    fail(1);
    expect(networkBack(1)).toEqual(['a.png']);
    fixture.detectChanges();
    // A try in progress doesn't bring the picture back; only its `load` event does.
    expect(picture()).toBeNull();
    inBackground[0]?.dispatchEvent(new Event('load'));
    fixture.detectChanges();
    expect(picture()?.getAttribute('src')).toBe('a.png');
    expect(hidden).toEqual([true, false]);

    fail(1);
    // Twenty signals lead to no more than five tries.
    expect(networkBack(20)).toHaveLength(5);
    imageUrl.set('b.png');
    fixture.detectChanges();
    fail(1);
    imageUrl.set('c.png');
    fixture.detectChanges();
    // `b.png` had failed before the address changed, yet nothing asks for it any more.
    expect(networkBack(1)).toEqual([]);
  });
});
