import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SobreContainerComponent } from '@app/home-content/pages/sobre/sobre.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: SobreContainerComponent }])] })
export class SobreContainerModule {}
