import { DOCUMENT, inject, Injectable } from '@angular/core';
import { Share } from '@capacitor/share';
import { IsApp } from '@app/core/environment/tokens';
import { MessageService } from '@app/core/overlays/message.service';

export interface ShareLink {
  title: string;
  text: string;
  url: string;
  dialogTitle: string;
}

@Injectable({ providedIn: 'root' })
export class ShareService {
  private readonly document = inject(DOCUMENT);
  private readonly isApp = inject(IsApp);
  private readonly messageService = inject(MessageService);

  /** In the phone app, opens the phone's share sheet, and waits until it is closed. Otherwise copies the link. */
  async shareLink({ title, text, url, dialogTitle }: ShareLink): Promise<void> {
    const hasShareSheet = this.isApp && (await Share.canShare()).value;
    if (hasShareSheet) {
      await Share.share({ title, text, url, dialogTitle });
      return;
    }
    this.shareLinkOnDesktop(url);
    void this.messageService.openInfoMessage('Link copiado!', 2);
  }

  /** Copies the text to the clipboard. Shows no message: the caller does that. */
  shareLinkOnDesktop(text: string): void {
    const { activeElement } = this.document;
    const area = this.document.createElement('textarea');
    area.value = text;
    area.style.position = 'fixed';
    area.style.opacity = '0';
    this.document.body.append(area);
    area.select();
    this.document.execCommand('copy');
    area.remove();
    if (activeElement instanceof HTMLElement) activeElement.focus({ preventScroll: true });
  }
}
