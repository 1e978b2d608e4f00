/*
 * Makes the breadcrumb available to the templates of importing modules.
 */
import { NgModule } from '@angular/core';
import { BreadcrumbComponent } from '@app/ui-kit/breadcrumb/breadcrumb.component';

@NgModule({ imports: [BreadcrumbComponent], exports: [BreadcrumbComponent] })
export class BreadcrumbModule {}
