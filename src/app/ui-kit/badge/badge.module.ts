/*
 * Makes the badge available to the templates of importing modules.
 */
import { NgModule } from '@angular/core';
import { BadgeComponent } from '@app/ui-kit/badge/badge.component';

@NgModule({ imports: [BadgeComponent], exports: [BadgeComponent] })
export class BadgeModule {}
