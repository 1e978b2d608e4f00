import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PerguntasContainerComponent } from '@app/checkout/pages/perguntas/perguntas.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: PerguntasContainerComponent }])] })
export class PerguntasContainerModule {}
