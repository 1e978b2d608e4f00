import { NavigationCancel, NavigationEnd, NavigationError, NavigationSkipped } from '@angular/router';

const FIM_DA_NAVEGACAO = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];

/** However it ended: from now on the page that is open stays. */
export const isFimDaNavegacao = (event: unknown): boolean => FIM_DA_NAVEGACAO.some((fim) => event instanceof fim);
