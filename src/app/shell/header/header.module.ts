/*
 * Lets NgModules use the standalone `HeaderComponent` through a module import.
 */
import { NgModule } from '@angular/core';
import { HeaderComponent } from '@app/shell/header/header.component';

@NgModule({ imports: [HeaderComponent], exports: [HeaderComponent] })
export class HeaderModule {}
