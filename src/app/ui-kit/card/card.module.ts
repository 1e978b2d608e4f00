/*
 * Makes the card available to the templates of importing modules.
 */
import { NgModule } from '@angular/core';
import { CardBasicoComponent } from '@app/ui-kit/card/card-basico.component';

@NgModule({ imports: [CardBasicoComponent], exports: [CardBasicoComponent] })
export class CardModule {}
