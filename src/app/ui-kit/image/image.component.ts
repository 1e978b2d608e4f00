import { booleanAttribute, Component, effect, inject, input, output, signal, untracked } from '@angular/core';
import { filter, fromEvent, Subscription, switchMap, take } from 'rxjs';
import { deVolta$ } from '@app/core/device/de-volta';
import { ImagesPath } from '@app/core/environment/tokens';
import { ImageSizes } from '@app/ui-kit/image/image-sizes';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/** How many times a failed picture is loaded again. The number is limited because the file may be missing for good. */
const RETRIES = 5;

/**
 * A picture. If it can't be loaded, the widget tries `fallbackImageUrl`, then `defaultImageUrl`, then a picture that is
 * built into the app. While any of these replaces the picture, the host element has the class `stand-in`.
 */
@Component({
  selector: 'qor-image',
  imports: [SkeletonModule],
  templateUrl: './image.component.html',
  styleUrl: './image.component.scss',
  host: { '[class.stand-in]': 'isStandIn()' },
})
export class ImageComponent {
  readonly imageUrl = input<string | null>();
  readonly size = input<ImageSizes>(ImageSizes.md);
  readonly fallbackImageUrl = input<string | null>();
  readonly defaultImageUrl = input<string | null>();
  readonly hiddenOnError = input(false, { transform: booleanAttribute });
  readonly alt = input<string | null>('');
  readonly ariaLabel = input('');
  readonly classNames = input('');
  readonly customSize = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });

  readonly imageLoaded = output<true>();
  /** Emits true if the picture can't be loaded and is hidden, and false if a picture is shown again. */
  readonly notShowingImage = output<boolean>();

  protected readonly overTheHost = ['absolute', 'set-sizes-in-parent'];
  protected readonly address = signal('');
  protected readonly imageLoadComplete = signal(false);
  protected readonly hiddenImage = signal(false);
  protected readonly isStandIn = signal(false);

  private readonly imagesPath = inject(ImagesPath);
  private readonly tried = new Set<'fallback' | 'default'>();
  private retries = Subscription.EMPTY;

  constructor() {
    effect((onCleanup) => {
      const address = this.imageUrl();
      onCleanup(() => this.retries.unsubscribe());
      untracked(() => {
        this.start(address || '');
        // The browser raises no `error` event if the URL is missing.
        if (!address) this.replace();
      });
    });
  }

  protected loaded(): void {
    this.imageLoadComplete.set(true);
    this.imageLoaded.emit(true);
  }

  protected replace(): void {
    const address = this.address();
    if (address && !this.isStandIn()) {
      // The network may have failed, not the picture. Load the picture again in the background, so that the stand-in
      // stays visible until the picture has loaded.
      this.retries = deVolta$
        .pipe(
          filter(() => navigator.onLine),
          take(RETRIES),
          switchMap(() => fromEvent(Object.assign(new Image(), { src: address }), 'load')),
          take(1),
        )
        .subscribe(() => {
          this.start(address);
          this.notShowingImage.emit(false);
        });
    }
    this.isStandIn.set(true);
    if (this.hiddenOnError()) this.hiddenImage.set(true);
    const fallback = this.next('fallback', this.fallbackImageUrl());
    if (fallback) this.hiddenImage.set(false);
    this.address.set(fallback ?? this.next('default', this.defaultImageUrl()) ?? this.builtInPicture());
    this.notShowingImage.emit(this.hiddenImage());
  }

  private start(address: string): void {
    this.tried.clear();
    this.isStandIn.set(false);
    this.hiddenImage.set(false);
    this.address.set(address);
  }

  private builtInPicture(): string {
    return `${this.imagesPath}default_image_${this.size()}.png`;
  }

  /**
   * Returns the replacement picture `address`, but only once for each `step`: a second call means that this picture has
   * failed, too.
   */
  private next(step: 'fallback' | 'default', address: string | null | undefined): string | undefined {
    if (this.tried.has(step)) return undefined;
    this.tried.add(step);
    return address && address !== this.address() ? address : undefined;
  }
}
