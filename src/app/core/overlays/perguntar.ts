import { defer, type Observable, take, tap } from 'rxjs';
import { type DialogOptions, type DialogService } from '@app/core/overlays/dialog.service';

/**
 * Opens a dialog, answers once, and clears it: true = confirm, false = cancel. Nothing when the customer closes it.
 * Who opens another dialog on the answer waits for `clearDialog` first.
 */
export const perguntar = (dialogs: DialogService, options: Omit<DialogOptions, 'open'>): Observable<boolean> =>
  defer(() => {
    dialogs.openDialog({ open: true, disabled: false, ...options });
    return dialogs.dialogClick.pipe(
      take(1),
      tap(() => void dialogs.clearDialog()),
    );
  });
