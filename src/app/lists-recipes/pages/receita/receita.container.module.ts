import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { ReceitaContainerComponent } from '@app/lists-recipes/pages/receita/receita.container';
import { IngredientesReceitaStateModule } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.module';
import { ReceitasStateModule } from '@app/state/catalogue-customer/receitas/receitas.module';

@NgModule({
  imports: [
    IngredientesReceitaStateModule,
    ReceitasStateModule,
    RouterModule.forChild([
      { path: '', component: ReceitaContainerComponent },
      { path: ':slug', component: ReceitaContainerComponent },
    ]),
  ],
})
export default class ReceitaContainerModule {}
