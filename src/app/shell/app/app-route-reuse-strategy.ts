import { Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular';

/** Keeps pages as Ionic's outlet wants it, but builds all of them anew after the end of a login. */
@Injectable({ providedIn: 'root' })
export class AppRouteReuseStrategy extends IonicRouteStrategy {
  /** True from the end of a login until the next page is there. The layout is built anew too, with all pages inside. */
  startsAnew = false;

  override shouldReuseRoute(future: ActivatedRouteSnapshot, current: ActivatedRouteSnapshot): boolean {
    return super.shouldReuseRoute(future, current) && !(this.startsAnew && current.routeConfig);
  }
}
