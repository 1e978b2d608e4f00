/*
 * Makes the autofocus directive available to modules that import this one.
 */
import { NgModule } from '@angular/core';
import { AutofocusDirective } from '@app/ui-kit/autofocus/autofocus.directive';

@NgModule({ imports: [AutofocusDirective], exports: [AutofocusDirective] })
export class AutofocusModule {}
