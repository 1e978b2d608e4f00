/*
 * Registers the coupon page at the empty child path, so the parent route decides its URL.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { CuponsContainerComponent } from '@app/orders-rewards/pages/cupons/cupons.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: CuponsContainerComponent }])] })
export default class CuponsContainerModule {}
