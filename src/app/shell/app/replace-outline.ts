import { NavigationEnd, type Router } from '@angular/router';
import { first } from 'rxjs';

/** Removes the placeholder that `index.html` shows until the first page is visible. */
export function replaceOutline({ events }: Router): void {
  const whenVisible = () => {
    if (document.querySelector('.ion-page-invisible')) requestAnimationFrame(whenVisible);
    else document.getElementById('outline')?.remove();
  };
  events.pipe(first((event) => event instanceof NavigationEnd)).subscribe(() => requestAnimationFrame(whenVisible));
}
