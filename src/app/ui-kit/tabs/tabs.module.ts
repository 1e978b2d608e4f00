/*
 * Bundles the tab widgets, so that one import gives a page the panes, both groups and the phone
 * header.
 */
import { NgModule } from '@angular/core';
import { ScrollableService } from '@app/core/device/scrollable.service';
import { TabGroupDesktopComponent } from '@app/ui-kit/tabs/tab-group-desktop.component';
import { TabGroupComponent } from '@app/ui-kit/tabs/tab-group.component';
import { TabItemComponent } from '@app/ui-kit/tabs/tab-item.component';
import { TabComponent } from '@app/ui-kit/tabs/tab.component';

/**
 * Serves as both imports and exports: a widget added here reaches the pages too.
 */
const widgets = [TabComponent, TabGroupComponent, TabGroupDesktopComponent, TabItemComponent];

/** All tab groups of a page share one drag-scroll service. */
@NgModule({ imports: widgets, exports: widgets, providers: [ScrollableService] })
export class TabsModule {}
