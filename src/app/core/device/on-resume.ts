import { DestroyRef, inject } from '@angular/core';
import { App } from '@capacitor/app';

/**
 * Calls `act` whenever the customer returns to the app, or to its browser tab. Use this in a page's constructor: the
 * calls end when the page is destroyed.
 */
export function onResume(act: () => void): void {
  const listener = App.addListener('resume', act);
  inject(DestroyRef).onDestroy(async () => (await listener).remove());
}
