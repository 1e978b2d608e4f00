import { NavigationEnd, type Router, type Routes } from '@angular/router';
import { first } from 'rxjs';

/** Asks for the code of the page that the address names. The router does so too, but only when the start-up is through. */
export function fetchFirstPage(routes: Routes, address: string): void {
  // The omnichannel home is the phone app's, which has all its code on the device.
  fetchPage(routes, (address === '/' ? '/loja' : address).split('/').filter(Boolean));
}

function fetchPage(routes: Routes, address: string[]): void {
  for (const { path, children, loadChildren } of routes) {
    const names = path?.split('/').filter(Boolean) ?? [];
    if (!names.every((name, at) => name === address[at] || (name.startsWith(':') && address[at]))) continue;
    if (children) fetchPage(children, address.slice(names.length));
    else if (names.length === address.length) Promise.resolve(loadChildren?.()).catch(() => undefined); // the router tells
  }
}

/** Takes the outline of `index.html` away once the first page can be seen. */
export function replaceOutline({ events }: Router): void {
  const whenVisible = () => {
    if (document.querySelector('.ion-page-invisible')) requestAnimationFrame(whenVisible);
    else document.getElementById('outline')?.remove();
  };
  events.pipe(first((event) => event instanceof NavigationEnd)).subscribe(() => requestAnimationFrame(whenVisible));
}
