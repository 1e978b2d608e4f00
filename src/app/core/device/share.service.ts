import { DOCUMENT, inject, Injectable } from '@angular/core';
import { Share } from '@capacitor/share';
import { escape } from 'es-toolkit';
import { IsApp } from '@app/core/environment/tokens';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';

export interface ShareLink {
  title: string;
  text: string;
  url: string;
  dialogTitle: string;
}

@Injectable({ providedIn: 'root' })
export class ShareService {
  private readonly dialogService = inject(DialogService);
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
    if (this.shareLinkOnDesktop(url)) void this.messageService.openInfoMessage('Link copiado!', 2);
  }

  /**
   * Copies the text to the clipboard. Returns true if that worked: the caller then shows a message. If the browser
   * refuses, opens a dialog from which the customer can copy the text by hand.
   */
  shareLinkOnDesktop(text: string): boolean {
    const { activeElement } = this.document;
    const area = this.document.createElement('textarea');
    area.value = text;
    area.style.position = 'fixed';
    area.style.opacity = '0';
    this.document.body.append(area);
    area.select();
    const isCopied = this.document.execCommand('copy');
    area.remove();
    if (activeElement instanceof HTMLElement) activeElement.focus({ preventScroll: true });
    if (!isCopied) {
      this.dialogService
        .perguntar({
          title: 'Não foi possível copiar. Selecione o texto abaixo para copiá-lo:',
          subTitle: escape(text),
          buttonConfirmText: 'Ok',
        })
        .subscribe();
    }
    return isCopied;
  }
}
