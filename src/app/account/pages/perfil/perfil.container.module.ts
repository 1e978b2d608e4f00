/*
 * Maps the empty path to the profile container and default-exports the module for a lazy route.
 */
import { NgModule } from '@angular/core';
import { PerfilContainerComponent } from '@app/account/pages/perfil/perfil.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: PerfilContainerComponent }])] })
export default class PerfilContainerModule {}
