import { DOCUMENT, inject, Injectable } from '@angular/core';
import { Share } from '@capacitor/share';
import { ENVIRONMENT } from '@app/core/environment/environment';

export interface ShareLink {
  title: string;
  text: string;
  url: string;
  /** Heading of the share sheet. */
  dialogTitle: string;
}

@Injectable({ providedIn: 'root' })
export class ShareService {
  private readonly environment = inject(ENVIRONMENT);
  private readonly document = inject(DOCUMENT);

  /** Opens the phone's share sheet and waits until it is closed; does nothing outside the phone app. */
  async shareLink({ title, text, url, dialogTitle }: ShareLink): Promise<void> {
    if (!this.checkIfIsApp()) return;
    const { value: hasShareSheet } = await Share.canShare();
    if (hasShareSheet) await Share.share({ title, text, url, dialogTitle });
    // The phone app tried out in a browser that has none.
    else this.shareLinkOnDesktop(url);
  }

  checkIfIsApp(): boolean {
    return this.environment.isApp;
  }

  /** Copies the text; the caller tells the customer. */
  shareLinkOnDesktop(text: string): void {
    const area = this.document.createElement('textarea');
    area.value = text;
    area.style.position = 'fixed';
    area.style.opacity = '0';
    this.document.body.append(area);
    area.select();
    this.document.execCommand('copy');
    area.remove();
  }
}
