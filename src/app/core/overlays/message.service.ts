import { type ComponentRef, DOCUMENT, inject, Injectable } from '@angular/core';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { MessageComponent, type MessagePosition, type MessageType } from '@app/core/overlays/message.component';

export interface MessageData {
  type: MessageType;
  /** Class of the icon font's glyph. */
  icon: string;
  position: MessagePosition;
}

/** Requests that fail together say the same within this time: once will do. Later it is the customer who tried again. */
const JUNTAS = 1000;

/** Toasts: short bars that stack at an edge and go by themselves. */
@Injectable({ providedIn: 'root' })
export class MessageService {
  private readonly componentInjector = inject(ComponentInjector);
  private readonly document = inject(DOCUMENT);
  /** The last toast of each error, by its place and text. */
  private readonly errors = new Map<string, { since: number; message: ComponentRef<MessageComponent> }>();

  private readonly errorMessageData: MessageData = { type: 'error', icon: 'icon-close', position: 'top' };
  private readonly successMessageData: MessageData = { type: 'success', icon: 'icon-check', position: 'top' };
  private readonly infoMessageData: MessageData = { type: 'info', icon: 'icon-check', position: 'top' };

  /** Place in the stack of the last toast, whatever its position. */
  private lastTotalOpenMessages = 1;

  /** Answers the toast once it is in place; it stays for the given seconds and one more. */
  async openMessage(data: MessageData, text: string, seconds: number): Promise<ComponentRef<MessageComponent>> {
    return this.open(data, text, seconds, this.nextPlace(data.position));
  }

  openErrorMessage(text: string, seconds: number, position: MessagePosition = 'top'): void {
    const key = `${position} ${text.trim()}`;
    const last = this.errors.get(key);
    const said = last?.message.location.nativeElement.isConnected ? last : undefined;
    const since = Date.now();
    if (said && since - said.since < JUNTAS) return;
    this.clearMessage(said?.message);
    const place = said?.message.instance.totalOpenMessages() ?? this.nextPlace(position);
    this.errors.set(key, { since, message: this.open({ ...this.errorMessageData, position }, text, seconds, place) });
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

  private nextPlace(position: MessagePosition): number {
    const open = this.totalOpenMessages(position);
    // Fewer than before: the stack starts again at the edge.
    this.lastTotalOpenMessages = this.lastTotalOpenMessages > open ? 0 : open;
    return this.lastTotalOpenMessages;
  }

  private open(data: MessageData, text: string, seconds: number, place: number): ComponentRef<MessageComponent> {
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
}
