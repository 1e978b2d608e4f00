/*
 * Lets other NgModules use the standalone `SearchComponent` by importing one module.
 */
import { NgModule } from '@angular/core';
import { SearchComponent } from '@app/shell/search/search.component';

@NgModule({ imports: [SearchComponent], exports: [SearchComponent] })
export class SearchModule {}
