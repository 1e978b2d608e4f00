import { Component, input, output } from '@angular/core';
import { ModalBaseDirective } from '@app/core/overlays/modal-base.directive';
import { ModalComponent } from '@app/core/overlays/modal.component';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

@Component({
  selector: 'qor-dialog',
  imports: [ButtonsModule, ModalComponent],
  templateUrl: './dialog.component.html',
  styleUrl: './dialog.component.scss',
  host: {
    '[class.phone]': 'isMobile',
    '[attr.title]': 'null', // otherwise the browser shows `title` as a tooltip
  },
})
export class DialogComponent extends ModalBaseDirective {
  readonly title = input('');
  /** HTML, which Angular sanitises. */
  readonly subTitle = input('');
  readonly buttonConfirmText = input('');
  readonly buttonCancelText = input('');

  /** Emits true for the confirm button, false for the cancel button. */
  readonly dialogClick = output<boolean>();
}
