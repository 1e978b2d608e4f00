import { type ComponentRef, inject, Injectable } from '@angular/core';
import { Observable, type Subscriber } from 'rxjs';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { DialogComponent } from '@app/core/overlays/dialog.component';

export interface DialogOptions<OnClose = never> {
  title?: string;
  /** HTML, which Angular sanitises. */
  subTitle?: string;
  /**
   * If true, the customer must press the confirm or the cancel button. The close button, a tap beside the dialog and
   * the phone's back button do nothing.
   */
  disabled?: boolean;
  /** If true, the dialog stays open when the customer leaves the page. For questions about the cart or the purchase. */
  outlivesPage?: boolean;
  /**
   * If true, the dialog stays open after an answer, a page change and a logout. Each press of a button is then a new
   * answer.
   */
  staysOpen?: boolean;
  /** If true, the dialog is a sheet at the bottom edge on phones. */
  bottom?: boolean;
  /** A button without a text isn't shown. */
  buttonConfirmText?: string;
  buttonCancelText?: string;
  /** True by default. */
  showCloseButton?: boolean;
  /** The answer if the customer closes the dialog. Without this option, closing isn't an answer. */
  answerOnClose?: OnClose;
}

interface OpenedDialog {
  options: DialogOptions<unknown>;
  view: ComponentRef<DialogComponent>;
  subscriber: Subscriber<unknown>;
  /** Set while the dialog is closing. */
  removal?: Promise<void>;
}

/** In ms: how long to wait for the closing animation before the dialog is removed. */
const REMOVAL_TIME = 250;

/** Opens dialogs over all pages. A new dialog replaces earlier ones, except those that the customer can't close. */
@Injectable({ providedIn: 'root' })
export class DialogService {
  private readonly componentInjector = inject(ComponentInjector);

  /** All dialogs in the document. A dialog that the customer can't close stays there beneath a newer one. */
  private dialogs: OpenedDialog[] = [];

  /**
   * Opens a dialog when subscribed to, and closes it after the answer. Emits true for the confirm button and false for
   * the cancel button. Completes without an answer if the customer or the app closes the dialog. Unsubscribing doesn't
   * close the dialog.
   */
  perguntar<OnClose = never>(options: DialogOptions<OnClose>): Observable<boolean | OnClose> {
    return new Observable((subscriber) => {
      for (const earlier of this.dialogs) {
        const isSame = earlier.options.title === options.title && earlier.options.subTitle === options.subTitle;
        if (!earlier.options.disabled || isSame) this.close(earlier);
      }

      const { outlivesPage, staysOpen, answerOnClose, ...inputs } = options;
      const view = this.componentInjector.createComponentInApplication(DialogComponent);
      for (const [input, value] of Object.entries({ open: true, ...inputs })) view.setInput(input, value);
      const dialog: OpenedDialog = { options, view, subscriber };
      this.dialogs = [...this.dialogs, dialog];

      view.instance.closeClick.subscribe(() => this.close(dialog, answerOnClose));
      view.instance.dialogClick.subscribe((confirmed) => {
        if (staysOpen) subscriber.next(confirmed);
        else this.close(dialog, confirmed);
      });
    });
  }

  /** Resolves when the closing animations of all answered and closed dialogs have ended. */
  async untilClosed(): Promise<void> {
    await Promise.all(this.dialogs.map(({ removal }) => removal));
  }

  /** Closes all dialogs without an answer, except those with `staysOpen`. Call this after a logout, for example. */
  clearAll(): void {
    for (const dialog of this.dialogs) if (!dialog.options.staysOpen) this.close(dialog);
  }

  /**
   * Closes all dialogs without an answer, except those with `outlivesPage` or `staysOpen`. Call this when the customer
   * leaves the page.
   */
  clearAllOfPage(): void {
    for (const dialog of this.dialogs) {
      if (!dialog.options.outlivesPage && !dialog.options.staysOpen) this.close(dialog);
    }
  }

  isOpened(): boolean {
    return this.dialogs.some(({ view }) => view.instance.open());
  }

  private close(dialog: OpenedDialog, answer?: unknown): void {
    const { view, subscriber } = dialog;
    view.instance.open.set(false);
    // Set `removal` before emitting the answer: the caller may call `untilClosed` as soon as the answer arrives.
    dialog.removal ??= new Promise((resolve) => {
      setTimeout(() => {
        this.componentInjector.destroyComponentInApplication(view);
        this.dialogs = this.dialogs.filter((other) => other !== dialog);
        resolve();
      }, REMOVAL_TIME);
    });
    if (answer !== undefined) subscriber.next(answer);
    subscriber.complete();
  }
}
