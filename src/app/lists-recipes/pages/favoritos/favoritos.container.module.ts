/*
 * Puts the favourites page on the empty path and imports the filters' state module. The products'
 * store is provided by the page's own component.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { FavoritosContainerComponent } from '@app/lists-recipes/pages/favoritos/favoritos.container';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';

@NgModule({
  imports: [FiltroStateModule, RouterModule.forChild([{ path: '', component: FavoritosContainerComponent }])],
})
export default class FavoritosContainerModule {}
