import { Component, input, output } from '@angular/core';
import { ModalBaseDirective } from '@app/core/overlays/modal-base.directive';
import { ModalComponent } from '@app/core/overlays/modal.component';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

/** A question, or a notice, with up to two buttons. */
@Component({
  selector: 'qor-dialog',
  imports: [ButtonsModule, ModalComponent],
  templateUrl: './dialog.component.html',
  styleUrl: './dialog.component.scss',
  host: { '[class.phone]': 'isMobile' },
})
export class DialogComponent extends ModalBaseDirective {
  readonly title = input('');
  /** Formatted text: markup in it is sanitised, not shown. */
  readonly subTitle = input('');
  /** A button exists only when it has a text. */
  readonly buttonConfirmText = input('');
  readonly buttonCancelText = input('');

  /** The answer: true = confirm, false = cancel. */
  readonly dialogClick = output<boolean>();
}
