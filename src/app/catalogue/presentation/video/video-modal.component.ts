/*
 * Shows a video in a frame above the page, with a close button. The component never removes
 * itself: the button and the callback given to `OpenOverlays` only emit `closeModal`, and its
 * creator must destroy it. Until a valid `videoId` is set, only the button appears.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { OpenOverlays } from '@app/core/overlays/open-overlays';

@Component({
  selector: 'qor-video-modal',
  template: `
    <button type="button" class="icon icon-close" aria-label="Fechar" (click)="closeModal.emit($event)"></button>
    @if (url(); as address) {
      <iframe
        id="youtubeIframe"
        title="YouTube video player"
        allow="accelerometer; autoplay; clipboard-write; encrypted-media; gyroscope; picture-in-picture"
        allowfullscreen
        [src]="address"
      ></iframe>
    }
  `,
  styles: `
    :host {
      position: fixed;
      z-index: 99;
      top: 15px;
      left: 15px;
      display: block;
      width: calc(100vw - 30px);
      padding-top: 30%;
      pointer-events: none;

      > * {
        pointer-events: auto;
      }
    }

    :host(.flat) {
      top: 0;
      left: 0;
      width: 100vw;
    }

    button {
      position: absolute;
      z-index: 1;
      left: 0;
      padding: 10px;
      color: #fff;
      font-size: 24px;
      text-shadow: 0 0 4px #000;
    }

    iframe {
      display: block;
      width: 100%;
      height: 50vw;
      border: 0;
      background: #000;
    }
  `,
})
export class VideoModalComponent {
  private readonly sanitizer = inject(DomSanitizer);

  readonly videoId = input<string>();

  /**
   * Carries the click event if the button was used, and undefined if the request came through
   * `OpenOverlays`.
   */
  readonly closeModal = output<Event | undefined>();

  /**
   * The URL for the frame. Null if the id from the server is invalid, because such an id could open any other page.
   * Parameters may follow the id.
   */
  protected readonly url = computed(() => {
    const id = this.videoId() ?? '';
    // Angular rejects a plain string as a frame's address, hence the bypass, and the test must
    // come before it. `abc?start=30` passes; an empty id, `..` and `a/b` fail, since only letters,
    // digits, `_` and `-` may stand before the `?` or the end.
    return /^[\w-]+(\?|$)/.test(id)
      ? this.sanitizer.bypassSecurityTrustResourceUrl(`https://www.youtube.com/embed/${id}`)
      : null;
  });

  constructor() {
    // The signal is constant because the video is open for as long as the component exists.
    OpenOverlays.register(signal(true), () => this.closeModal.emit(undefined));
  }
}
