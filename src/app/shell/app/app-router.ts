import { Injectable, untracked } from '@angular/core';
import { type NavigationBehaviorOptions, Router, type UrlTree } from '@angular/router';

/**
 * Ignores a navigation to a page that is already being opened, as after a second press on the same button. Otherwise
 * each press would cancel the navigation and start it again, with all guards and their requests.
 */
@Injectable()
export class AppRouter extends Router {
  private opening?: { request: string; arrival: Promise<boolean> };

  override navigateByUrl(address: string | UrlTree, options?: NavigationBehaviorOptions): Promise<boolean> {
    const url = typeof address === 'string' ? this.parseUrl(address).toString() : address.toString();
    // Compare `state` too: two navigations to the search page may differ only in the search term that `state` contains.
    const request = JSON.stringify([url, options?.state]);
    const isOpening = untracked(this.currentNavigation)?.extractedUrl.toString() === url;
    // Never ignore a navigation with `onSameUrlNavigation`: after a logout, it creates the open page again.
    if (isOpening && this.opening?.request === request && !options?.onSameUrlNavigation) return this.opening.arrival;
    const arrival = super.navigateByUrl(address, options);
    this.opening = { request, arrival };
    return arrival;
  }
}
