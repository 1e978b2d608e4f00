import { type ComponentRef, DOCUMENT, inject, Injectable } from '@angular/core';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { MessageComponent, type MessagePosition, type MessageType } from '@app/core/overlays/message.component';

export interface MessageData {
  type: MessageType;
  /** The icon's class, such as "icon-check". */
  icon: string;
  position: MessagePosition;
}

/**
 * In ms: within this time, the same message is shown only once. Requests that fail together often cause the same
 * message.
 */
const JUNTAS = 1000;

/** Returns how many places the toast takes in the stack of toasts. One place is 50 px high. */
const placesOf = ({ offsetHeight }: HTMLElement): number => Math.max(Math.ceil(offsetHeight / 50), 1);

/** Shows toasts, which stack at an edge of the screen and disappear by themselves. */
@Injectable({ providedIn: 'root' })
export class MessageService {
  private readonly componentInjector = inject(ComponentInjector);
  private readonly document = inject(DOCUMENT);
  /** The last toast for each text and position. */
  private readonly said = new Map<string, { since: number; message: ComponentRef<MessageComponent> }>();

  private readonly errorMessageData: MessageData = { type: 'error', icon: 'icon-close', position: 'top' };
  private readonly successMessageData: MessageData = { type: 'success', icon: 'icon-check', position: 'top' };
  private readonly infoMessageData: MessageData = { type: 'info', icon: 'icon-check', position: 'top' };

  /**
   * How many places each toast is away from the edge of the screen. A toast in a page's template has no entry, because
   * it is always at the edge.
   */
  private readonly places = new WeakMap<Element, number>();

  /** Shows a toast, and returns it. The toast disappears after `seconds` + 1 seconds. */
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

  /**
   * Shows a toast, and removes an earlier toast with the same text. An earlier toast that the customer can press isn't
   * removed, because the two toasts may open different pages.
   */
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
    message.changeDetectorRef.detectChanges(); // renders the text, so that its height can be measured
    message.setInput('totalOpenMessages', this.takePlace(message.location.nativeElement, data.position));
    message.changeDetectorRef.detectChanges();

    setTimeout(() => this.clearMessage(message), (seconds + 1) * 1000);
    return message;
  }

  /** Finds the place nearest to the edge where the toast covers no other toast. Reserves this place for the toast. */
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
