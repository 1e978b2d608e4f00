/*
 * Makes the standalone toast component available to importers of this module.
 */
import { NgModule } from '@angular/core';
import { MessageComponent } from '@app/core/overlays/message.component';

@NgModule({ imports: [MessageComponent], exports: [MessageComponent] })
export class MessageModule {}
