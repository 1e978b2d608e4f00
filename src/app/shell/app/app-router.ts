import { Injectable, untracked } from '@angular/core';
import { type NavigationBehaviorOptions, Router, type UrlTree } from '@angular/router';

/**
 * Ignores a second press on a button whose page is already being opened. Begun anew, the page's guards would ask the store
 * anew, and on a slow network an impatient customer would never arrive.
 */
@Injectable()
export class AppRouter extends Router {
  private opening?: { url: string; arrival: Promise<boolean> };

  override navigateByUrl(address: string | UrlTree, options?: NavigationBehaviorOptions): Promise<boolean> {
    const url = typeof address === 'string' ? this.parseUrl(address).toString() : address.toString();
    const current = untracked(this.currentNavigation)?.extractedUrl.toString();
    // `onSameUrlNavigation` asks for the page to be built anew, as after a logout.
    if (this.opening?.url === url && current === url && !options?.onSameUrlNavigation) return this.opening.arrival;
    const arrival = super.navigateByUrl(address, options);
    this.opening = { url, arrival };
    return arrival;
  }
}
