import { type ModuleWithProviders, NgModule } from '@angular/core';
import { ROUTES, type Routes } from '@angular/router';

/**
 * For the routes of lazy pages, without any directive. Angular's own has `forRoot` too, which would bring 6 kB into the
 * start for nothing.
 */
@NgModule()
export class RouterModule {
  static forChild(routes: Routes): ModuleWithProviders<RouterModule> {
    return { ngModule: RouterModule, providers: [{ provide: ROUTES, multi: true, useValue: routes }] };
  }
}
