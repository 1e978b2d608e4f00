import { type ComponentRef, inject, Injectable, type Type } from '@angular/core';
import { NEVER, type Observable, Subject } from 'rxjs';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { ModalComponent } from '@app/core/overlays/modal.component';

export interface ModalOptions {
  /** If true, the modal is a sheet at the bottom edge on phones. */
  bottom?: boolean;
  /** True if the customer can't close the modal. */
  disabled?: boolean;
  showCloseButton?: boolean;
  /** If true, the modal takes most of the screen's height, and lies beneath the app's other overlays. */
  fullscreen?: boolean;
}

/** The options are reset to these values at each opening. Otherwise, options of the previous modal would remain. */
const DEFAULTS = { bottom: false, disabled: false, showCloseButton: true, fullscreen: false };

/** Shows a component in a modal. There is only one modal, so a new component replaces the present component. */
@Injectable({ providedIn: 'root' })
export class ModalService {
  private readonly componentInjector = inject(ComponentInjector);
  private frame?: ComponentRef<ModalComponent>;
  private closings = new Subject<void>();

  /**
   * Emits when the customer closes the modal that was opened last. Each opening creates a new stream: subscribe after
   * opening the modal.
   */
  closeClick: Observable<void> = NEVER;

  /**
   * Opens the modal with a new component, and returns this component. Set its inputs with `setInput`, and find its
   * outputs on `instance`.
   */
  openModal<T>(content: Type<T>, options: ModalOptions = {}): ComponentRef<T> | undefined {
    const frame = (this.frame ??= this.createFrame());
    const container = frame.instance.modalContainer();
    if (!container) return undefined;
    for (const [option, value] of Object.entries({ ...DEFAULTS, ...options })) frame.setInput(option, value);

    this.closings.complete();
    this.closings = new Subject();
    this.closeClick = this.closings;

    // Remove the previous component, which may still be sliding out.
    container.clear();
    const reference = container.createComponent(content);
    frame.instance.content.set(reference);
    frame.instance.open.set(true);
    return reference;
  }

  /** Closes the modal. Resolves when the closing animation has ended, or at once if no modal is open. */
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

  /**
   * Closes the modal as a press on its close button does: `closeClick` emits. Does nothing if the customer may not
   * close the modal.
   */
  clearIfAllowed(): void {
    if (!this.canClose()) return;
    if (this.isOpened()) this.closings.next();
    void this.clearModal();
  }

  private createFrame(): ComponentRef<ModalComponent> {
    const frame = this.componentInjector.createComponentInApplication(ModalComponent);
    frame.instance.closeClick.subscribe(() => this.closings.next());
    frame.instance.afterClose.subscribe(() => frame.instance.modalContainer()?.clear());
    // The container for the component exists only after the first change detection.
    frame.changeDetectorRef.detectChanges();
    return frame;
  }
}
