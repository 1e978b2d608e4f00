import { type ComponentRef, Injectable, type Type } from '@angular/core';
import { NEVER, type Observable } from 'rxjs';

/** An option that is left out keeps the value of the previous opening. */
export interface ModalOptions {
  open?: boolean;
  /** A sheet at the bottom edge, on phones. */
  bottom?: boolean;
  /** The customer can't close it. */
  disabled?: boolean;
  showCloseButton?: boolean;
  /** Most of the screen's height, and below the app's other overlays. */
  fullscreen?: boolean;
}

/** The one modal frame of the app; its content changes with each opening. */
@Injectable({ providedIn: 'root' })
export class ModalService {
  /** The customer closed the modal. Each opening renews it: subscribe afterwards. */
  closeClick: Observable<void> = NEVER;

  /** Answers the new content: inputs go in through `setInput`, outputs are on its `instance`. Nothing without a frame. */
  openModal<T>(_content: Type<T>, _options: ModalOptions = {}): ComponentRef<T> | undefined {
    throw new Error('The modal is not built yet');
  }

  /** Resolves once the modal has closed; at once when it is hidden already. */
  clearModal(): Promise<true> {
    throw new Error('The modal is not built yet');
  }

  isOpened(): boolean {
    throw new Error('The modal is not built yet');
  }

  canClose(): boolean {
    throw new Error('The modal is not built yet');
  }

  clearIfAllowed(): void {
    throw new Error('The modal is not built yet');
  }
}
