import { NgModule } from '@angular/core';
import { CadastroContainerComponent } from '@app/account/pages/cadastro/cadastro.container';
import { RouterModule } from '@app/core/shared/router.module';
import { InstitucionalStateModule } from '@app/state/catalogue-customer/institucional/institucional.module';

@NgModule({
  imports: [InstitucionalStateModule, RouterModule.forChild([{ path: '', component: CadastroContainerComponent }])],
})
export class CadastroContainerModule {}
