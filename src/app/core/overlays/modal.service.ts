import { type ComponentRef, inject, Injectable, type Type } from '@angular/core';
import { NEVER, type Observable, Subject } from 'rxjs';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { ModalComponent } from '@app/core/overlays/modal.component';

export interface ModalOptions {
  /** Ignored: `openModal` always shows the modal. */
  open?: boolean;
  /** A sheet at the bottom edge, on phones. */
  bottom?: boolean;
  /** The customer can't close it. */
  disabled?: boolean;
  /** Shown unless false. */
  showCloseButton?: boolean;
  /** Most of the screen's height, and below the app's other overlays. */
  fullscreen?: boolean;
}

/** Resets the frame's options with each opening. */
const DEFAULTS = { bottom: false, disabled: false, showCloseButton: true, fullscreen: false };

/** Shows components in the app's only modal frame, one at a time. */
@Injectable({ providedIn: 'root' })
export class ModalService {
  private readonly componentInjector = inject(ComponentInjector);
  private frame?: ComponentRef<ModalComponent>;
  private closings = new Subject<void>();

  /** The customer closed the modal. Each opening renews it: subscribe afterwards. */
  closeClick: Observable<void> = NEVER;

  /** Returns the new content: set inputs with `setInput`, find outputs on `instance`. Undefined without a frame. */
  openModal<T>(content: Type<T>, { open: _always, ...options }: ModalOptions = {}): ComponentRef<T> | undefined {
    const frame = (this.frame ??= this.createFrame());
    const container = frame.instance.modalContainer();
    if (!container) return undefined;
    for (const [option, value] of Object.entries({ ...DEFAULTS, ...options })) frame.setInput(option, value);

    this.closings.complete();
    this.closings = new Subject();
    this.closeClick = this.closings;

    // The former content may still be sliding out.
    container.clear();
    const reference = container.createComponent(content);
    frame.instance.content.set(reference);
    frame.instance.open.set(true);
    return reference;
  }

  /** Resolves once the modal has closed; at once when it is hidden already. */
  clearModal(): Promise<true> {
    this.closings.complete();
    const { open, content } = this.frame?.instance ?? {};
    if (!open?.()) return Promise.resolve(true);
    open.set(false);
    return new Promise((resolve) => content?.()?.onDestroy(() => resolve(true)));
  }

  isOpened(): boolean {
    return Boolean(this.frame?.instance.open());
  }

  canClose(): boolean {
    return this.frame?.instance.disabled() === false;
  }

  /** The customer closes the modal, if its options let them. */
  clearIfAllowed(): void {
    if (!this.canClose()) return;
    if (this.isOpened()) this.closings.next();
    void this.clearModal();
  }

  private createFrame(): ComponentRef<ModalComponent> {
    const frame = this.componentInjector.createComponentInApplication(ModalComponent);
    frame.instance.closeClick.subscribe(() => this.closings.next());
    frame.instance.afterClose.subscribe(() => frame.instance.modalContainer()?.clear());
    // The container for the content exists only after the frame's first change detection.
    frame.changeDetectorRef.detectChanges();
    return frame;
  }
}
