import { NgModule } from '@angular/core';
import { PerguntasContainerComponent } from '@app/checkout/pages/perguntas/perguntas.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: PerguntasContainerComponent }])] })
export class PerguntasContainerModule {}
