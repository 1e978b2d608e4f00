import { NgModule } from '@angular/core';
import { ScreenTitleComponent } from '@app/ui-kit/screen-title/screen-title.component';

@NgModule({ imports: [ScreenTitleComponent], exports: [ScreenTitleComponent] })
export class ScreenTitleModule {}
