/*
 * Gives a page the coupon, its progress bar and both date pipes through one import.
 */
import { NgModule } from '@angular/core';
import { CupomComponent } from '@app/ui-kit/cupom/cupom.component';
import { ExpiredDueDatePipe } from '@app/ui-kit/cupom/expired-due-date.pipe';
import { ProgressBarComponent } from '@app/ui-kit/cupom/progress-bar.component';
import { TimeToEndPipe } from '@app/ui-kit/cupom/time-to-end.pipe';

/**
 * One array feeds both lists, so an entry added here is also exported.
 */
const widgets = [CupomComponent, ExpiredDueDatePipe, ProgressBarComponent, TimeToEndPipe];

@NgModule({ imports: widgets, exports: widgets })
export class CupomTileModule {}
