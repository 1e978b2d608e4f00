import { type ComponentRef, inject, Injectable } from '@angular/core';
import { VideoModalComponent } from '@app/catalogue/presentation/video/video-modal.component';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';

/** Plays one video at a time. The video stays open until it is closed, even if the customer leaves the page. */
@Injectable({ providedIn: 'root' })
export class VideoModalService {
  private readonly componentInjector = inject(ComponentInjector);

  private panel?: ComponentRef<VideoModalComponent> | undefined;

  /** With `flat`, the video is as wide as the screen. */
  play(videoId: string, flat: boolean): void {
    this.close();
    this.panel = this.componentInjector.createComponentInApplication(VideoModalComponent);
    this.panel.setInput('videoId', videoId);
    if (flat) this.panel.location.nativeElement.classList.add('flat');
    this.panel.instance.closeModal.subscribe(() => this.close());
  }

  close(): void {
    if (this.panel) this.componentInjector.destroyComponentInApplication(this.panel);
    this.panel = undefined;
  }
}
