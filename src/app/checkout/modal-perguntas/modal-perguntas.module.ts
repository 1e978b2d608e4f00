import { NgModule } from '@angular/core';
import { ModalPerguntasComponent } from '@app/checkout/modal-perguntas/modal-perguntas.component';

/** Unused: import the components themselves. */
@NgModule({ imports: [ModalPerguntasComponent], exports: [ModalPerguntasComponent] })
export class ModalPerguntasModule {}
