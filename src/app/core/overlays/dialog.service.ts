import { Injectable } from '@angular/core';
import { NEVER, type Observable } from 'rxjs';

export interface DialogOptions {
  /** Every caller shows the dialog at once. */
  open: boolean;
  title?: string;
  /** Formatted text: markup in it is sanitised, not shown. */
  subTitle?: string;
  /** Only the buttons answer: no close button, tap outside or back button dismisses it. */
  disabled?: boolean;
  /** A sheet at the bottom edge, on phones. */
  bottom?: boolean;
  /** A button exists only when it has a text. */
  buttonConfirmText?: string;
  buttonCancelText?: string;
  /** Shown unless false. */
  showCloseButton?: boolean;
}

/** The app's questions: one dialog at a time, over everything. */
@Injectable({ providedIn: 'root' })
export class DialogService {
  /** Answers of the dialog opened last: true = confirm, false = cancel. Each opening renews it: subscribe afterwards. */
  dialogClick: Observable<boolean> = NEVER;
  /** The customer closed the dialog opened last without an answer. Renewed like `dialogClick`. */
  closeClick: Observable<void> = NEVER;

  openDialog(_options: DialogOptions, _clearAfterAnswer = false): void {
    throw new Error('Dialogs are not built yet');
  }

  /** Resolves once the dialog is gone; at once when there is none. */
  clearDialog(): Promise<true> {
    throw new Error('Dialogs are not built yet');
  }

  isOpened(): boolean {
    throw new Error('Dialogs are not built yet');
  }

  canClose(): boolean {
    throw new Error('Dialogs are not built yet');
  }

  clearIfAllowed(): void {
    throw new Error('Dialogs are not built yet');
  }
}
