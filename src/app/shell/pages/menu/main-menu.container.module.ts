/*
 * Ties the menu's route to the state modules for purchases, embedded pages and notifications, so
 * that they load along with the container, which reads these three kinds of state.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { MainMenuContainerComponent } from '@app/shell/pages/menu/main-menu.container';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';
import { InjecaoIframeStateModule } from '@app/state/catalogue-customer/injecao-iframe/injecao-iframe.module';
import { NotificacaoStateModule } from '@app/state/catalogue-customer/notificacao/notificacao.module';

@NgModule({
  imports: [
    CompraStateModule,
    InjecaoIframeStateModule,
    NotificacaoStateModule,
    RouterModule.forChild([{ path: '', component: MainMenuContainerComponent }]),
  ],
})
export default class MainMenuContainerModule {}
