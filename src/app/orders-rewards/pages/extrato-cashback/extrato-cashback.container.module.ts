/*
 * Puts the statement at the empty child path and the password page below it. The statement page
 * navigates to `/cashback/alterar-senha`, so the child path must keep matching that URL.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { AlterarSenhaCashbackContainerComponent } from '@app/orders-rewards/pages/extrato-cashback/alterar-senha-cashback.container';
import { ExtratoCashbackContainerComponent } from '@app/orders-rewards/pages/extrato-cashback/extrato-cashback.container';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: ExtratoCashbackContainerComponent },
      { path: 'alterar-senha', component: AlterarSenhaCashbackContainerComponent },
    ]),
  ],
})
export default class ExtratoCashbackContainerModule {}
