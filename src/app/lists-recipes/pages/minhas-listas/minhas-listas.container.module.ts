import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { StubPageComponent } from '@app/shell/stubs/stub-page.component';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: StubPageComponent }])] })
export class MinhasListasContainerModule {}
