/*
 * Maps the empty child path to the container, and is the default export, which `loadChildren` can
 * take directly.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { IframeContainerComponent } from '@app/shell/pages/iframe/iframe.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: IframeContainerComponent }])] })
export default class IframeContainerModule {}
