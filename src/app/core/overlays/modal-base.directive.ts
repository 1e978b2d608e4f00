import { booleanAttribute, Directive, inject, input, model, output } from '@angular/core';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';

/** What the modal frame and the dialog have in common. */
@Directive()
export abstract class ModalBaseDirective {
  protected readonly isMobile = inject(LayoutUtilsService).isMobileUserAgent();

  readonly open = model(false);
  /** The customer can't close the overlay. */
  readonly disabled = input(false, { transform: booleanAttribute });
  /** A sheet at the bottom edge, on phones only. */
  readonly bottom = input(false, { transform: (bottom: unknown) => this.isMobile && booleanAttribute(bottom) });
  readonly showCloseButton = input(true, { transform: booleanAttribute });

  /** Emits when the customer closes the overlay. */
  readonly closeClick = output();
  /** Emits once the closed frame is out of sight, and once after the frame is first drawn closed. */
  readonly afterClose = output();
}
