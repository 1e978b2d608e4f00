import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CadastroContainerComponent } from '@app/account/pages/cadastro/cadastro.container';
import { InstitucionalStateModule } from '@app/state/catalogue-customer/institucional/institucional.module';

@NgModule({
  imports: [InstitucionalStateModule, RouterModule.forChild([{ path: '', component: CadastroContainerComponent }])],
})
export class CadastroContainerModule {}
