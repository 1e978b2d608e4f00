/*
 * Bundles the standalone navigation bar and its item, so that an NgModule gets both with one
 * import.
 */
import { NgModule } from '@angular/core';
import { NavigationBarItemComponent } from '@app/shell/navigation-bar/navigation-bar-item.component';
import { NavigationBarComponent } from '@app/shell/navigation-bar/navigation-bar.component';

@NgModule({
  imports: [NavigationBarComponent, NavigationBarItemComponent],
  exports: [NavigationBarComponent, NavigationBarItemComponent],
})
export class NavigationBarModule {}
