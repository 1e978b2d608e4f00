import { type ComponentRef, inject, Injectable } from '@angular/core';
import { defer, NEVER, type Observable, Subject, take, takeUntil } from 'rxjs';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { DialogComponent } from '@app/core/overlays/dialog.component';

export interface DialogOptions {
  /** Always true: every caller shows the dialog at once. */
  open: boolean;
  title?: string;
  /** Formatted text: markup in it is sanitised, not shown. */
  subTitle?: string;
  /** Only the buttons answer: no close button, tap outside or back button dismisses it. */
  disabled?: boolean;
  /** The question is about the cart or the purchase: it stays when the customer leaves the page by a link. */
  outlivesPage?: boolean;
  /** A sheet at the bottom edge, on phones. */
  bottom?: boolean;
  /** A button exists only when it has a text. */
  buttonConfirmText?: string;
  buttonCancelText?: string;
  /** Shown unless false. */
  showCloseButton?: boolean;
}

interface OpenedDialog {
  options: DialogOptions;
  view: ComponentRef<DialogComponent>;
  /** For the dialog about a new version of the app: nothing closes it. */
  isPermanent: boolean;
  outlivesPage: boolean;
  answers: Subject<boolean>;
  closings: Subject<void>;
  /** Set while the dialog is closing. */
  removal?: Promise<true>;
}

/** Leaves time for the closing animation. */
const REMOVAL_TIME = 250;

/** The app's questions: one dialog at a time, over everything. */
@Injectable({ providedIn: 'root' })
export class DialogService {
  private readonly componentInjector = inject(ComponentInjector);

  /** All dialogs in the page. The last is the current one; dialogs that may not be dismissed wait beneath it. */
  private dialogs: OpenedDialog[] = [];

  /** Answers of the dialog opened last: true = confirm, false = cancel. Each opening renews it: subscribe afterwards. */
  dialogClick: Observable<boolean> = NEVER;
  /** The customer closed the dialog opened last without an answer. Renewed like `dialogClick`. */
  closeClick: Observable<void> = NEVER;

  openDialog({ outlivesPage = false, ...options }: DialogOptions, clearAfterAnswer = false): void {
    for (const earlier of this.dialogs) {
      const isSame = earlier.options.title === options.title && earlier.options.subTitle === options.subTitle;
      if (!earlier.options.disabled || isSame) void this.remove(earlier);
    }

    const view = this.componentInjector.createComponentInApplication(DialogComponent);
    for (const [option, value] of Object.entries(options)) view.setInput(option, value);
    const isPermanent = Boolean(options.disabled) && !clearAfterAnswer;
    const streams = { answers: new Subject<boolean>(), closings: new Subject<void>() };
    const dialog: OpenedDialog = { options, view, isPermanent, outlivesPage: isPermanent || outlivesPage, ...streams };
    this.makeCurrent(dialog);

    view.instance.closeClick.subscribe(() => {
      dialog.closings.next();
      if (clearAfterAnswer) void this.remove(dialog);
    });
    view.instance.dialogClick.subscribe((confirmed) => {
      // This dialog may have lain beneath another one that was closed, but never cleared.
      this.makeCurrent(dialog);
      dialog.answers.next(confirmed);
      if (clearAfterAnswer) void this.remove(dialog);
    });
  }

  /** Opens a dialog, answers once, and clears it: true = confirm, false = cancel. Ends without an answer when closed. */
  perguntar(options: Omit<DialogOptions, 'open'>): Observable<boolean> {
    return defer(() => {
      this.openDialog({ open: true, disabled: false, ...options }, true);
      return this.dialogClick.pipe(take(1), takeUntil(this.closeClick));
    });
  }

  /** Resolves once the dialog is gone; at once without a dialog. */
  clearDialog(): Promise<true> {
    const current = this.dialogs.at(-1);
    return current ? this.remove(current) : Promise.resolve(true);
  }

  /** Drops every question without an answer, as after a logout. */
  clearAll(): void {
    for (const dialog of this.dialogs) if (!dialog.isPermanent) void this.remove(dialog);
  }

  /** Drops the questions that belong to the page, because the customer has left it. */
  clearAllOfPage(): void {
    for (const dialog of this.dialogs) if (!dialog.outlivesPage) void this.remove(dialog);
  }

  /** Whether a dialog is open: any, or the one with this title. */
  isOpened(title?: string): boolean {
    return this.dialogs.some((dialog) => isShown(dialog) && (!title || dialog.options.title === title));
  }

  canClose(): boolean {
    const top = this.dialogs.findLast(isShown) ?? this.dialogs.at(-1);
    return Boolean(top && !top.options.disabled);
  }

  /** The customer closes the dialog, if its options let them. */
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
