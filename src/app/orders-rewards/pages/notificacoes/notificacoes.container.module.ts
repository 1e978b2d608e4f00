/*
 * Registers the notification page at the empty child path and imports `NotificacaoStateModule`
 * with it, so both come with this one module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { NotificacoesContainerComponent } from '@app/orders-rewards/pages/notificacoes/notificacoes.container';
import { NotificacaoStateModule } from '@app/state/catalogue-customer/notificacao/notificacao.module';

@NgModule({
  imports: [NotificacaoStateModule, RouterModule.forChild([{ path: '', component: NotificacoesContainerComponent }])],
})
export default class NotificacoesContainerModule {}
