/*
 * Gives a page both title components, the bar and its wide-screen counterpart, through a single
 * import.
 */
import { NgModule } from '@angular/core';
import { ScreenTitleComponent } from '@app/ui-kit/screen-title/screen-title.component';
import { WideTitleComponent } from '@app/ui-kit/screen-title/wide-title.component';

@NgModule({ imports: [ScreenTitleComponent, WideTitleComponent], exports: [ScreenTitleComponent, WideTitleComponent] })
export class ScreenTitleModule {}
