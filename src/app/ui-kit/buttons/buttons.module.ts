/*
 * Offers both kinds of button through one import.
 */
import { NgModule } from '@angular/core';
import { ButtonIconRoundedComponent } from '@app/ui-kit/buttons/button-icon-rounded.component';
import { ButtonComponent } from '@app/ui-kit/buttons/button.component';

/**
 * Serves as imports and exports alike, so a button added here reaches both.
 */
const widgets = [ButtonComponent, ButtonIconRoundedComponent];

@NgModule({ imports: widgets, exports: widgets })
export class ButtonsModule {}
