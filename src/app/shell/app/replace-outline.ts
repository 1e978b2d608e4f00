import { NavigationEnd, type Router } from '@angular/router';
import { first } from 'rxjs';

/** Takes the outline of `index.html` away once the first page can be seen. */
export function replaceOutline({ events }: Router): void {
  const whenVisible = () => {
    if (document.querySelector('.ion-page-invisible')) requestAnimationFrame(whenVisible);
    else document.getElementById('outline')?.remove();
  };
  events.pipe(first((event) => event instanceof NavigationEnd)).subscribe(() => requestAnimationFrame(whenVisible));
}
