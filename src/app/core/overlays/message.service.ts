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

/** Of 50 px each. */
const placesOf = ({ offsetHeight }: HTMLElement): number => Math.max(Math.ceil(offsetHeight / 50), 1);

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

  /** From where on each toast stands in its stack; a page's own notice is the first. */
  private readonly places = new WeakMap<Element, number>();

  /** Answers the toast once it is in place; it stays for the given seconds and one more. */
  async openMessage(data: MessageData, text: string, seconds: number): Promise<ComponentRef<MessageComponent>> {
    return this.open(data, text, seconds);
  }

  openErrorMessage(text: string, seconds: number, position: MessagePosition = 'top'): void {
    const key = `${position} ${text.trim()}`;
    const last = this.errors.get(key);
    const said = last?.message.location.nativeElement.isConnected ? last : undefined;
    const since = Date.now();
    if (said && since - said.since < JUNTAS) return;
    this.clearMessage(said?.message);
    this.errors.set(key, { since, message: this.open({ ...this.errorMessageData, position }, text, seconds) });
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

  private open(data: MessageData, text: string, seconds: number): ComponentRef<MessageComponent> {
    const message = this.componentInjector.createComponentInApplication(MessageComponent, text);
    message.setInput('icon', data.icon);
    message.setInput('type', data.type);
    message.setInput('position', data.position);
    message.changeDetectorRef.detectChanges(); // its text may need several lines
    message.setInput('totalOpenMessages', this.takePlace(message.location.nativeElement, data.position));
    message.changeDetectorRef.detectChanges();

    setTimeout(() => this.clearMessage(message), (seconds + 1) * 1000);
    return message;
  }

  /** The nearest to the edge where it covers no other. */
  private takePlace(message: HTMLElement, position: MessagePosition): number {
    const others = [...this.document.querySelectorAll<HTMLElement>(`qor-message.position-${position}`)]
      .filter((other) => other !== message)
      .map((other) => ({ from: this.places.get(other) ?? 0, size: placesOf(other) }))
      .sort((a, b) => a.from - b.from);
    let place = 0;
    for (const { from, size } of others) if (place + placesOf(message) > from) place = Math.max(place, from + size);
    this.places.set(message, place);
    return place;
  }
}
