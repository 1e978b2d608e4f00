import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { OfertaContainerComponent } from '@app/catalogue/pages/oferta/oferta.container';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: OfertaContainerComponent },
      { path: ':tag', component: OfertaContainerComponent },
    ]),
  ],
})
export class OfertaContainerModule {}
