/*
 * Makes the selectable card available to pages that import this module.
 */
import { NgModule } from '@angular/core';
import { SelectableCardComponent } from '@app/ui-kit/selectable-card/selectable-card.component';

@NgModule({ imports: [SelectableCardComponent], exports: [SelectableCardComponent] })
export class SelectableCardModule {}
