/*
 * Serves the offer page with and without an `id` in the path. The filter state is imported here
 * because the page reads its filters and sort orders from `FiltroFacade`.
 */
import { NgModule } from '@angular/core';
import { OfertasDetalhesContainerComponent } from '@app/catalogue/pages/ofertas-detalhes/ofertas-detalhes.container';
import { RouterModule } from '@app/core/shared/router.module';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';

@NgModule({
  imports: [
    FiltroStateModule,
    RouterModule.forChild([
      { path: '', component: OfertasDetalhesContainerComponent },
      { path: ':id', component: OfertasDetalhesContainerComponent },
    ]),
  ],
})
export default class OfertasDetalhesContainerModule {}
