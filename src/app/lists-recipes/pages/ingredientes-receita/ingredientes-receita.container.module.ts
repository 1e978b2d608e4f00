/*
 * Puts the ingredients page on the empty path, beside the ingredients' state module. As the path
 * has no parameter, the `lista_id` that the page reads must come from a parent route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { IngredientesReceitasContainerComponent } from '@app/lists-recipes/pages/ingredientes-receita/ingredientes-receita.container';
import { IngredientesReceitaStateModule } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.module';

@NgModule({
  imports: [
    IngredientesReceitaStateModule,
    RouterModule.forChild([{ path: '', component: IngredientesReceitasContainerComponent }]),
  ],
})
export default class IngredientesReceitaContainerModule {}
