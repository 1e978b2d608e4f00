/*
 * Puts the "Sobre" screen at the empty path, so the parent route alone determines its address.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { SobreContainerComponent } from '@app/home-content/pages/sobre/sobre.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: SobreContainerComponent }])] })
export default class SobreContainerModule {}
