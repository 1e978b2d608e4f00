/*
 * Leads both the bare path and a path with a `tag` to the same component, which tells the two
 * apart itself.
 */
import { NgModule } from '@angular/core';
import { OfertaContainerComponent } from '@app/catalogue/pages/oferta/oferta.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: OfertaContainerComponent },
      { path: ':tag', component: OfertaContainerComponent },
    ]),
  ],
})
export default class OfertaContainerModule {}
