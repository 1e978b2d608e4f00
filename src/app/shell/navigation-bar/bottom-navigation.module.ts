/*
 * Passes the standalone bottom navigation on to whatever imports this module.
 */
import { NgModule } from '@angular/core';
import { BottomNavigationComponent } from '@app/shell/navigation-bar/bottom-navigation.component';

@NgModule({ imports: [BottomNavigationComponent], exports: [BottomNavigationComponent] })
export class BottomNavigationModule {}
