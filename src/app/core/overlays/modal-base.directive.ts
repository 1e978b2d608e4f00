import { booleanAttribute, Directive, inject, input, model, output } from '@angular/core';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';

@Directive()
export abstract class ModalBaseDirective {
  protected readonly isMobile = inject(LayoutUtilsService).isMobileUserAgent();

  readonly open = model(false);
  /** True if the customer can't close the overlay. */
  readonly disabled = input(false, { transform: booleanAttribute });
  /** If true, the overlay is a sheet at the bottom edge on phones. */
  readonly bottom = input(false, { transform: (bottom: unknown) => this.isMobile && booleanAttribute(bottom) });
  readonly showCloseButton = input(true, { transform: booleanAttribute });

  readonly closeClick = output();
  /**
   * Emits when the overlay has closed and the closing animation has ended. Also emits once at the start if the overlay
   * isn't open.
   */
  readonly afterClose = output();
}
