/*
 * Shows a video's preview picture with a description and stars, and asks `VideoModalService` to
 * play the video on a click. The data runs in a chain: `link_video` gives the id, and the id gives
 * the picture. The frame is created by the service and not in this template, so it can outlive
 * this component.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { VideoModalService } from '@app/catalogue/presentation/video/video-modal.service';

/**
 * The `::after` layer darkens the picture and covers the whole host. The button and the text need
 * their `z-index` to lie above it; otherwise the layer would catch the clicks.
 */
@Component({
  selector: 'qor-video-player',
  template: `
    @if (thumbnail(); as address) {
      <img alt="" loading="lazy" [src]="address" (error)="thumbnail.set('')" />
    }
    <button type="button" aria-label="Assistir ao vídeo" (click)="onPlayVideo()">
      <i class="icon-play_circle_outline" aria-hidden="true"></i>
    </button>
    <div class="text">
      <b>{{ descricao() }}</b>
      @if (stars().length) {
        <div role="img" [attr.aria-label]="'Nota ' + rate()">
          @for (star of stars(); track $index) {
            <i [class]="star" aria-hidden="true"></i>
          }
        </div>
      }
    </div>
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      width: 100%;
      height: 100%;
      align-items: center;
      justify-content: center;
      overflow: hidden;

      &::after {
        position: absolute;
        background: rgb(0 0 0 / 30%);
        content: '';
        inset: 0;
      }
    }

    img {
      position: absolute;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }

    button {
      position: relative;
      z-index: 1;
      color: rgb(255 255 255 / 70%);
      font-size: 58px;
      line-height: 1;
    }

    .text {
      position: absolute;
      z-index: 1;
      right: 0;
      bottom: 0;
      left: 0;
      padding: 0.75rem;
      color: #fff;
    }
  `,
})
export class VideoPlayerComponent {
  private readonly videoModalService = inject(VideoModalService);

  readonly descricao = input<string>();
  readonly rate = input<number>();
  readonly link_video = input<string | null>();
  /**
   * Only `flat` makes a difference; any other value gives the video its margins.
   */
  readonly iframeOpenMode = input('spaced');

  /** The video's id, which is the last part of its URL. If that part is empty, the previous id stays. */
  protected readonly videoId = linkedSignal<string | null | undefined, string>({
    source: this.link_video,
    computation: (link, previous) => link?.split('/').at(-1) || previous?.value || '',
  });
  /** The URL of the video's preview picture. Empty without a video, or if the picture can't be loaded. */
  protected readonly thumbnail = linkedSignal(() => {
    // The picture's address takes the bare id, so `abc?start=30` becomes `abc`. The signal is
    // writable because the template empties it when loading fails; a new id computes it afresh,
    // and the next picture gets its chance.
    const [id] = this.videoId().split('?');
    return id && `https://img.youtube.com/vi/${id}/0.jpg`;
  });
  /**
   * Rounds up to get the number of icons: 3.5 gives four, the last one half. Empty stars aren't
   * drawn. A missing, zero or negative rate gives an empty list, and the template then omits the
   * rating.
   */
  protected readonly stars = computed(() =>
    Array.from({ length: Math.max(Math.ceil(this.rate() ?? 0), 0) }, (_, star) =>
      (this.rate() ?? 0) - star >= 1 ? 'icon-star' : 'icon-star_half',
    ),
  );

  protected onPlayVideo(): void {
    this.videoModalService.play(this.videoId(), this.iframeOpenMode() === 'flat');
  }
}
