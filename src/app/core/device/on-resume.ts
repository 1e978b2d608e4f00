import { DestroyRef, inject } from '@angular/core';
import { App } from '@capacitor/app';

/** For a page's constructor: calls `act` whenever the customer comes back to the app, or to its browser tab. */
export function onResume(act: () => void): void {
  const listener = App.addListener('resume', act);
  inject(DestroyRef).onDestroy(async () => (await listener).remove());
}
