import { Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular';

/** Reuses pages as Ionic's outlet needs it. After a logout, all pages are created again. */
@Injectable({ providedIn: 'root' })
export class AppRouteReuseStrategy extends IonicRouteStrategy {
  /** True from a logout until the next page is open. */
  startsAnew = false;

  override shouldReuseRoute(future: ActivatedRouteSnapshot, current: ActivatedRouteSnapshot): boolean {
    return super.shouldReuseRoute(future, current) && !(this.startsAnew && current.routeConfig);
  }
}
