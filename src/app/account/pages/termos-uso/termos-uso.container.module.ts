import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TermosUsoContainerComponent } from '@app/account/pages/termos-uso/termos-uso.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TermosUsoContainerComponent }])] })
export class TermosUsoContainerModule {}
