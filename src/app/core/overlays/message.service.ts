import { type ComponentRef, DOCUMENT, inject, Injectable } from '@angular/core';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { MessageComponent, type MessagePosition, type MessageType } from '@app/core/overlays/message.component';

export interface MessageData {
  type: MessageType;
  /** The icon's class, such as "icon-check". */
  icon: string;
  position: MessagePosition;
}

/** In ms. Requests that fail together cause the same message: within this time it is shown only once. */
const JUNTAS = 1000;

/** How many places of 50 px the toast takes in the stack. */
const placesOf = ({ offsetHeight }: HTMLElement): number => Math.max(Math.ceil(offsetHeight / 50), 1);

/** Shows toasts, which stack at an edge of the screen and disappear by themselves. */
@Injectable({ providedIn: 'root' })
export class MessageService {
  private readonly componentInjector = inject(ComponentInjector);
  private readonly document = inject(DOCUMENT);
  /** The last toast with each text. The keys consist of position and text. */
  private readonly said = new Map<string, { since: number; message: ComponentRef<MessageComponent> }>();

  private readonly errorMessageData: MessageData = { type: 'error', icon: 'icon-close', position: 'top' };
  private readonly successMessageData: MessageData = { type: 'success', icon: 'icon-check', position: 'top' };
  private readonly infoMessageData: MessageData = { type: 'info', icon: 'icon-check', position: 'top' };

  /** Where each toast begins in the stack. A notice within a page has no entry, and counts as 0. */
  private readonly places = new WeakMap<Element, number>();

  /** Returns the toast, which disappears one second later than `seconds` says. */
  async openMessage(data: MessageData, text: string, seconds: number): Promise<ComponentRef<MessageComponent>> {
    return this.open(data, text, seconds);
  }

  openErrorMessage(text: string, seconds: number, position: MessagePosition = 'top'): void {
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

  /** Replaces a toast with the same text, unless that toast can be pressed: the two may lead to different pages. */
  private open(data: MessageData, text: string, seconds: number): ComponentRef<MessageComponent> {
    const key = `${data.position} ${text.trim()}`;
    const since = Date.now();
    const last = this.said.get(key);
    if (last?.message.location.nativeElement.isConnected && !last.message.instance.pressable()) {
      if (since - last.since < JUNTAS) return last.message;
      this.clearMessage(last.message);
    }
    const message = this.create(data, text, seconds);
    this.said.set(key, { since, message });
    return message;
  }

  private create(data: MessageData, text: string, seconds: number): ComponentRef<MessageComponent> {
    const message = this.componentInjector.createComponentInApplication(MessageComponent, text);
    message.setInput('icon', data.icon);
    message.setInput('type', data.type);
    message.setInput('position', data.position);
    message.changeDetectorRef.detectChanges(); // to measure it: the text may need several lines
    message.setInput('totalOpenMessages', this.takePlace(message.location.nativeElement, data.position));
    message.changeDetectorRef.detectChanges();

    setTimeout(() => this.clearMessage(message), (seconds + 1) * 1000);
    return message;
  }

  /** Finds the place nearest to the edge where the toast covers no other toast, and reserves it. */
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
