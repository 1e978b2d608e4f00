import { type ComponentRef, inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { VideoModalComponent } from '@app/catalogue/presentation/video/video-modal.component';
import { Plataforma } from '@app/core/models/tabelas/plataforma';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { IframeService } from '@app/shell/iframe/iframe.service';

/** Plays one video at a time. The video stays open until it is closed, even if the customer leaves the page. */
@Injectable({ providedIn: 'root' })
export class VideoModalService {
  private readonly componentInjector = inject(ComponentInjector);
  private readonly iframeService = inject(IframeService);

  private panel?: ComponentRef<VideoModalComponent> | undefined;

  /** With `flat`, the video is as wide as the screen. */
  play(videoId: string, flat: boolean): void {
    // The player in a frame refuses to play without a referrer. The iPhone app can't send one, because its own address
    // begins with `capacitor://`: open the video's page in the in-app browser instead.
    if (Capacitor.getPlatform() === Plataforma.IOS) {
      return void this.iframeService.open(`https://youtu.be/${videoId}`, { navigateHomeOnClose: false });
    }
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
