import { NgModule } from '@angular/core';
import { DialogComponent } from '@app/core/overlays/dialog.component';
import { ModalComponent } from '@app/core/overlays/modal.component';

const widgets = [DialogComponent, ModalComponent];

/** The modal frame and the dialog, for pages that place them in their own templates. */
@NgModule({ imports: widgets, exports: widgets })
export class PageModule {}
