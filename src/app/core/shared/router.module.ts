import { type ModuleWithProviders, NgModule } from '@angular/core';
import { ROUTES, type Routes } from '@angular/router';

/** Provides the routes of a lazy page. Angular's own `RouterModule` would add 6 kB to the first download. */
@NgModule()
export class RouterModule {
  static forChild(routes: Routes): ModuleWithProviders<RouterModule> {
    return { ngModule: RouterModule, providers: [{ provide: ROUTES, multi: true, useValue: routes }] };
  }
}
