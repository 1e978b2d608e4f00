/*
 * Lets a page import the dropdown list and its options together.
 */
import { NgModule } from '@angular/core';
import { DropdownItemComponent } from '@app/ui-kit/dropdown/dropdown-item.component';
import { DropdownMenuComponent } from '@app/ui-kit/dropdown/dropdown-menu.component';

/**
 * Shared by both lists, so that imports and exports stay equal.
 */
const widgets = [DropdownItemComponent, DropdownMenuComponent];

@NgModule({ imports: widgets, exports: widgets })
export class DropdownModule {}
