import { NgModule } from '@angular/core';
import { DialogComponent } from '@app/core/overlays/dialog.component';
import { ModalComponent } from '@app/core/overlays/modal.component';

const widgets = [DialogComponent, ModalComponent];

/** Modals and dialogs for the templates of pages. */
@NgModule({ imports: widgets, exports: widgets })
export class PageModule {}
