import { inject } from '@angular/core';
import { type NavigationBehaviorOptions, Router } from '@angular/router';

/**
 * For a button whose page has slow guards: whoever presses again on the way there goes on. Begun anew, they would be
 * asked anew, and the next press would come before their answer again.
 */
export const injectIr = (): ((url: string, opcoes?: NavigationBehaviorOptions) => void) => {
  const router = inject(Router);
  return (url, opcoes) => {
    const destino = router.parseUrl(url).toString();
    if (router.currentNavigation()?.extractedUrl.toString() !== destino) void router.navigateByUrl(url, opcoes);
  };
};
