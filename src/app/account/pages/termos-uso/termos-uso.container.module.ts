/*
 * Maps the empty path to the page with the terms of use, below the route that loads this module.
 */
import { NgModule } from '@angular/core';
import { TermosUsoContainerComponent } from '@app/account/pages/termos-uso/termos-uso.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TermosUsoContainerComponent }])] })
export default class TermosUsoContainerModule {}
