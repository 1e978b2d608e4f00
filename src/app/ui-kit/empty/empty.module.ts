/*
 * Lets module-style imports bring in the standalone empty-list widget.
 */
import { NgModule } from '@angular/core';
import { EmptyComponent } from '@app/ui-kit/empty/empty.component';

@NgModule({ imports: [EmptyComponent], exports: [EmptyComponent] })
export class EmptyModule {}
