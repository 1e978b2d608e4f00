import { Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular';

/** Keeps pages as the outlet does, but none beyond the login that it was opened in. */
@Injectable({ providedIn: 'root' })
export class AppRouteReuseStrategy extends IonicRouteStrategy {
  /** From the end of a login until the next page is there. Even the frame around the outlet goes, with all it keeps. */
  startsAnew = false;

  override shouldReuseRoute(future: ActivatedRouteSnapshot, current: ActivatedRouteSnapshot): boolean {
    return super.shouldReuseRoute(future, current) && !(this.startsAnew && current.routeConfig);
  }
}
