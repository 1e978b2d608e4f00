import { defer, type Observable, take } from 'rxjs';
import { type DialogOptions, type DialogService } from '@app/core/overlays/dialog.service';

/** Opens a dialog, answers once, and clears it: true = confirm, false = cancel. Nothing when the customer closes it. */
export const perguntar = (dialogs: DialogService, options: Omit<DialogOptions, 'open'>): Observable<boolean> =>
  defer(() => {
    dialogs.openDialog({ open: true, disabled: false, ...options }, true);
    return dialogs.dialogClick.pipe(take(1));
  });
