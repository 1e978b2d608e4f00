import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { NaoEncontradoContainerComponent } from '@app/catalogue/pages/nao-encontrado/nao-encontrado.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: NaoEncontradoContainerComponent }])] })
export class NaoEncontradoContainerModule {}
