/*
 * Tests the path from a click on the preview to the frame that it opens. The player, the modal
 * service and the modal are real; only `IframeService` is replaced, so that its calls can be
 * checked. The modal appears in `target`, outside the player's fixture, so the tests look for
 * frames there.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { VideoPlayerComponent } from '@app/catalogue/presentation/video/video-player.component';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { IframeService } from '@app/shell/iframe/iframe.service';
import { provideBackEnds } from '@app/testing/back-ends';

describe('video', () => {
  const openPage = vi.fn();
  let target: HTMLElement;
  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [{ provide: IframeService, useValue: { open: openPage } }] });
    target = document.createElement('div');
    // The modal is inserted into the element with this id, which must be in the document before a
    // video is played.
    target.id = 'component-injector-target';
    document.body.append(target);
  });
  afterEach(() => {
    // Each test counts the children of a fresh target. Restoring the mocks matters as well: a
    // leftover `getPlatform` spy would make later tests run as on an iPhone.
    target.remove();
    vi.restoreAllMocks();
  });

  // Creates a player. `set` changes inputs and renders; `play` clicks the button and returns the
  // addresses of all open frames, or an empty list if there is none.
  const setup = (link: string, inputs: Record<string, unknown> = {}) => {
    const fixture = TestBed.createComponent(VideoPlayerComponent);
    const set = (changes: Record<string, unknown>) => {
      for (const [name, value] of Object.entries(changes)) fixture.componentRef.setInput(name, value);
      fixture.detectChanges();
    };
    set({ link_video: link, ...inputs });
    const player: HTMLElement = fixture.nativeElement;
    const play = () => {
      player.querySelector('button')?.click();
      // The modal isn't part of the fixture, so `fixture.detectChanges()` wouldn't render it. This
      // tick covers the whole application.
      TestBed.tick();
      return Array.from(target.querySelectorAll('iframe'), (frame) => frame.getAttribute('src'));
    };
    return { fixture, player, set, play };
  };

  // In the last three cases the id begins with `.` or `%`, which the modal's pattern rejects: the
  // modal opens without a frame. Browsers treat a backslash in such an address like a slash, hence
  // the case with `\\`.
  it.each([
    { link: 'https://youtu.be/aB-3_x', opens: ['https://www.youtube.com/embed/aB-3_x'] },
    { link: 'https://youtu.be/abc?start=30', opens: ['https://www.youtube.com/embed/abc?start=30'] },
    { link: 'https://youtu.be/..', opens: [] },
    { link: 'https://youtu.be/%2e%2e?abc', opens: [] },
    { link: 'https://youtu.be/..\\redirect', opens: [] },
  ])('$link opens $opens', ({ link, opens }) => {
    expect(setup(link).play()).toEqual(opens);
  });

  it("opens the video's own page in the iPhone app, and stays on the shop's page after that", () => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('ios');
    expect(setup('https://youtu.be/abc').play()).toEqual([]);
    expect(openPage).toHaveBeenCalledExactlyOnceWith('https://youtu.be/abc', { navigateHomeOnClose: false });
  });

  it.each([
    { by: 'its button', close: (target: HTMLElement) => target.querySelector('button')?.click() },
    { by: "the phone's back button", close: () => TestBed.inject(OverlaysService).dismissUppermost() },
  ])('plays one at a time, over all pages, until it is closed by $by', ({ close }) => {
    // Providers must be added before `setup`, because creating the first component closes the
    // testing module to changes.
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
    const { fixture, set, play } = setup('https://youtu.be/um');
    play();
    set({ link_video: 'https://youtu.be/dois' });
    // The first video was never closed here, so a single address proves that the second one
    // replaced it.
    expect(play()).toEqual(['https://www.youtube.com/embed/dois']);
    // Destroying the player imitates leaving the page; the modal must survive that.
    fixture.destroy();
    expect(target.children).toHaveLength(1);
    close(target);
    expect(target.children).toHaveLength(0);
  });

  // 0.4 is rounded up to one icon, which is half. 0 and -1 both give no icons.
  it.each([
    { rate: 3.5, stars: ['icon-star', 'icon-star', 'icon-star', 'icon-star_half'] },
    { rate: 0.4, stars: ['icon-star_half'] },
    { rate: 0, stars: [] },
    { rate: -1, stars: [] },
  ])('a rate of $rate', ({ rate, stars }) => {
    const { player } = setup('https://youtu.be/um', { rate });
    expect(Array.from(player.querySelectorAll('.text i'), ({ className }) => className)).toEqual(stars);
  });
});
