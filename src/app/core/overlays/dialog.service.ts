import { type ComponentRef, inject, Injectable } from '@angular/core';
import { defer, NEVER, type Observable, Subject, take, takeUntil } from 'rxjs';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { DialogComponent } from '@app/core/overlays/dialog.component';

export interface DialogOptions {
  title?: string;
  /** HTML, which Angular sanitises. */
  subTitle?: string;
  /**
   * The customer can only press one of the two buttons: the close button, a tap outside and the back button do nothing.
   */
  disabled?: boolean;
  /** For a question about the cart or the purchase: it stays open when the customer leaves the page. */
  outlivesPage?: boolean;
  /** On phones, shows the dialog as a sheet at the bottom edge. */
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
  /** True for the dialog about a new version of the app, which nothing closes. */
  isPermanent: boolean;
  outlivesPage: boolean;
  answers: Subject<boolean>;
  closings: Subject<void>;
  /** Set while the dialog is closing. */
  removal?: Promise<true>;
}

/** In ms: leaves time for the closing animation. */
const REMOVAL_TIME = 250;

/** Opens dialogs over all pages, one at a time. */
@Injectable({ providedIn: 'root' })
export class DialogService {
  private readonly componentInjector = inject(ComponentInjector);

  /**
   * All dialogs in the document. The last is the current one. Dialogs that the customer can't close wait beneath it.
   */
  private dialogs: OpenedDialog[] = [];

  /**
   * The answers to the last opened dialog: true for confirm, false for cancel. Each opening creates a new stream:
   * subscribe afterwards.
   */
  dialogClick: Observable<boolean> = NEVER;
  /**
   * Emits when the customer closes the last opened dialog instead of answering. Each opening creates a new stream:
   * subscribe afterwards.
   */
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
      // The caller may now call `clearDialog`, which removes the current dialog. That must be the answered one, not
      // another one that is still closing.
      this.makeCurrent(dialog);
      dialog.answers.next(confirmed);
      if (clearAfterAnswer) void this.remove(dialog);
    });
  }

  /**
   * Opens a dialog and removes it after the answer. Emits true for confirm, false for cancel; completes without a value
   * if the customer closes the dialog.
   */
  perguntar(options: DialogOptions): Observable<boolean> {
    return defer(() => {
      this.openDialog(options, true);
      return this.dialogClick.pipe(take(1), takeUntil(this.closeClick));
    });
  }

  /** Removes the current dialog. Resolves when its animation has ended; at once if there is no dialog. */
  clearDialog(): Promise<true> {
    const current = this.dialogs.at(-1);
    return current ? this.remove(current) : Promise.resolve(true);
  }

  /** Removes all dialogs, for example after a logout. Their streams complete without an answer. */
  clearAll(): void {
    for (const dialog of this.dialogs) if (!dialog.isPermanent) void this.remove(dialog);
  }

  /** Removes the dialogs that belong to the page, because the customer has left it. */
  clearAllOfPage(): void {
    for (const dialog of this.dialogs) if (!dialog.outlivesPage) void this.remove(dialog);
  }

  /** Without a title: true if any dialog is open. With a title: true if that dialog is open. */
  isOpened(title?: string): boolean {
    return this.dialogs.some((dialog) => isShown(dialog) && (!title || dialog.options.title === title));
  }

  canClose(): boolean {
    const top = this.dialogs.findLast(isShown) ?? this.dialogs.at(-1);
    return Boolean(top && !top.options.disabled);
  }

  /**
   * Closes the dialog like a press on its close button: `closeClick` emits. Does nothing if the customer may not close
   * it.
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
