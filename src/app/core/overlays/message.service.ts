import { type ComponentRef, DOCUMENT, inject, Injectable } from '@angular/core';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { MessageComponent, type MessagePosition, type MessageType } from '@app/core/overlays/message.component';

export interface MessageData {
  type: MessageType;
  /** Class of the icon font's glyph. */
  icon: string;
  position: MessagePosition;
}

/** Toasts: short bars that stack at an edge and go by themselves. */
@Injectable({ providedIn: 'root' })
export class MessageService {
  private readonly componentInjector = inject(ComponentInjector);
  private readonly document = inject(DOCUMENT);

  private readonly errorMessageData: MessageData = { type: 'error', icon: 'icon-close', position: 'top' };
  private readonly successMessageData: MessageData = { type: 'success', icon: 'icon-check', position: 'top' };
  private readonly infoMessageData: MessageData = { type: 'info', icon: 'icon-check', position: 'top' };

  /** Place in the stack of the last toast, whatever its position. */
  private lastTotalOpenMessages = 1;

  /** Answers the toast once it is in place; it stays for the given seconds and one more. */
  async openMessage(data: MessageData, text: string, seconds: number): Promise<ComponentRef<MessageComponent>> {
    const open = this.totalOpenMessages(data.position);
    // Fewer than before: the stack starts again at the edge.
    const place = this.lastTotalOpenMessages > open ? 0 : open;
    this.lastTotalOpenMessages = place;

    const message = this.componentInjector.createComponentInApplication(MessageComponent, text);
    message.setInput('icon', data.icon);
    message.setInput('type', data.type);
    message.setInput('position', data.position);
    message.setInput('totalOpenMessages', place);
    // At once, so that the next toast counts this one.
    message.changeDetectorRef.detectChanges();

    setTimeout(() => this.clearMessage(message), (seconds + 1) * 1000);
    return message;
  }

  openErrorMessage(text: string, seconds: number, position: MessagePosition = 'top'): void {
    // Requests that fail together say the same: once will do.
    const said = [...this.document.querySelectorAll(`qor-message.type-error.position-${position}`)];
    if (said.some(({ textContent }) => textContent?.trim() === text.trim())) return;
    void this.openMessage({ ...this.errorMessageData, position }, text, seconds);
  }

  openSuccessMessage(text: string, seconds: number): void {
    void this.openMessage(this.successMessageData, text, seconds);
  }

  openInfoMessage(text: string, seconds: number): Promise<ComponentRef<MessageComponent>> {
    return this.openMessage(this.infoMessageData, text, seconds);
  }

  clearMessage(message?: ComponentRef<MessageComponent>): void {
    if (message) this.componentInjector.destroyComponentInApplication(message);
  }

  /** Counts a page's own notices too. */
  totalOpenMessages(position: MessagePosition): number {
    return this.document.querySelectorAll(`qor-message.position-${position}`).length;
  }
}
