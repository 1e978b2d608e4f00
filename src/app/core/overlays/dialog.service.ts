import { type ComponentRef, inject, Injectable } from '@angular/core';
import { defer, NEVER, type Observable, Subject, take, takeUntil } from 'rxjs';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { DialogComponent } from '@app/core/overlays/dialog.component';

export interface DialogOptions {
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
  /** If true, the dialog is a sheet at the bottom edge on phones. */
  bottom?: boolean;
  /** A button without a text isn't shown. */
  buttonConfirmText?: string;
  buttonCancelText?: string;
  /** True by default. */
  showCloseButton?: boolean;
}

interface OpenedDialog {
  options: DialogOptions;
  view: ComponentRef<DialogComponent>;
  /**
   * True for a dialog that stays open even after an answer or a logout, such as the dialog about a new version of the
   * app.
   */
  isPermanent: boolean;
  outlivesPage: boolean;
  answers: Subject<boolean>;
  closings: Subject<void>;
  /** Set while the dialog is closing. */
  removal?: Promise<true>;
}

/** In ms: how long to wait for the closing animation before the dialog is removed. */
const REMOVAL_TIME = 250;

/** Opens dialogs over all pages, one at a time. */
@Injectable({ providedIn: 'root' })
export class DialogService {
  private readonly componentInjector = inject(ComponentInjector);

  /**
   * All dialogs in the document. The last one is the current dialog. A dialog that the customer can't close stays in
   * the document beneath a newer dialog.
   */
  private dialogs: OpenedDialog[] = [];

  /**
   * Emits the answer to the dialog that was opened last: true for confirm, false for cancel. Each dialog has its own
   * stream: subscribe after opening the dialog.
   */
  dialogClick: Observable<boolean> = NEVER;
  /** Emits when the customer closes the last opened dialog instead of answering. */
  closeClick: Observable<void> = NEVER;

  openDialog({ outlivesPage = false, ...options }: DialogOptions, clearAfterAnswer = false): void {
    for (const earlier of this.dialogs) {
      const isSame = earlier.options.title === options.title && earlier.options.subTitle === options.subTitle;
      if (!earlier.options.disabled || isSame) void this.remove(earlier);
    }

    const view = this.componentInjector.createComponentInApplication(DialogComponent);
    for (const [option, value] of Object.entries({ open: true, ...options })) view.setInput(option, value);
    const isPermanent = Boolean(options.disabled) && !clearAfterAnswer;
    const streams = { answers: new Subject<boolean>(), closings: new Subject<void>() };
    const dialog: OpenedDialog = { options, view, isPermanent, outlivesPage: isPermanent || outlivesPage, ...streams };
    this.makeCurrent(dialog);

    view.instance.closeClick.subscribe(() => {
      dialog.closings.next();
      if (clearAfterAnswer) void this.remove(dialog);
    });
    view.instance.dialogClick.subscribe((confirmed) => {
      // Make the answered dialog the current dialog, because the caller may now call `clearDialog`. That must not
      // remove a different dialog.
      this.makeCurrent(dialog);
      dialog.answers.next(confirmed);
      if (clearAfterAnswer) void this.remove(dialog);
    });
  }

  /**
   * Opens a dialog, and removes it after the answer. Emits true for confirm and false for cancel. Completes without a
   * value if the customer closes the dialog.
   */
  perguntar(options: DialogOptions): Observable<boolean> {
    return defer(() => {
      this.openDialog(options, true);
      return this.dialogClick.pipe(take(1), takeUntil(this.closeClick));
    });
  }

  /** Resolves when the closing animation has ended, or at once if there is no dialog. */
  clearDialog(): Promise<true> {
    const current = this.dialogs.at(-1);
    return current ? this.remove(current) : Promise.resolve(true);
  }

  /**
   * Removes all dialogs that aren't permanent, for example after a logout. The streams of these dialogs complete
   * without an answer.
   */
  clearAll(): void {
    for (const dialog of this.dialogs) if (!dialog.isPermanent) void this.remove(dialog);
  }

  /** Removes all dialogs except those with `outlivesPage`. Call this when the customer leaves the page. */
  clearAllOfPage(): void {
    for (const dialog of this.dialogs) if (!dialog.outlivesPage) void this.remove(dialog);
  }

  /** Without a title: true if any dialog is open. With a title: true if a dialog with this title is open. */
  isOpened(title?: string): boolean {
    return this.dialogs.some((dialog) => isShown(dialog) && (!title || dialog.options.title === title));
  }

  canClose(): boolean {
    const top = this.dialogs.findLast(isShown) ?? this.dialogs.at(-1);
    return Boolean(top && !top.options.disabled);
  }

  /**
   * Closes the current dialog as a press on its close button does: `closeClick` emits. Does nothing if the customer may
   * not close the dialog.
   */
  clearIfAllowed(): void {
    if (!this.canClose()) return;
    this.dialogs.findLast(isShown)?.closings.next();
    void this.clearDialog();
  }

  private makeCurrent(dialog: OpenedDialog): void {
    this.dialogs = [...this.dialogs.filter((other) => other !== dialog), dialog];
    this.dialogClick = dialog.answers;
    this.closeClick = dialog.closings;
  }

  private remove(dialog: OpenedDialog): Promise<true> {
    return (dialog.removal ??= new Promise((resolve) => {
      dialog.view.instance.open.set(false);
      dialog.answers.complete();
      dialog.closings.complete();
      setTimeout(() => {
        this.componentInjector.destroyComponentInApplication(dialog.view);
        this.dialogs = this.dialogs.filter((other) => other !== dialog);
        const current = this.dialogs.at(-1);
        if (current) this.makeCurrent(current);
        resolve(true);
      }, REMOVAL_TIME);
    }));
  }
}

const isShown = ({ view }: OpenedDialog) => view.instance.open();
