/*
 * Adds a start index and a loading flag to the shared tab selection. After the view is ready, the
 * base class selects the first enabled tab, and then `initialIndex` may replace that choice.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { TabGroupBaseDirective } from '@app/ui-kit/tabs/tab-group-base.directive';
import { TabGroupDesktopSkeletonComponent } from '@app/ui-kit/tabs/tab-group-desktop-skeleton.component';
import { TabItemHorizontalComponent } from '@app/ui-kit/tabs/tab-item-horizontal.component';
import { TabSubItemComponent } from '@app/ui-kit/tabs/tab-sub-item.component';

/**
 * Tabs with their headers in a column on the left. Panes with a `chidrenLabel` have their headers below a common parent
 * header.
 */
@Component({
  selector: 'qor-tab-group-desktop',
  imports: [TabGroupDesktopSkeletonComponent, TabItemHorizontalComponent, TabSubItemComponent],
  templateUrl: './tab-group-desktop.component.html',
  styleUrl: './tab-group-desktop.component.scss',
})
export class TabGroupDesktopComponent extends TabGroupBaseDirective {
  readonly separeteDividerFromContent = input(true, { transform: booleanAttribute });
  readonly preventEmitTabChangeOnInit = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });

  override ngAfterViewInit(): void {
    super.ngAfterViewInit();
    const index = this.initialIndex();
    // Undefined and 0 both keep the base class's choice, which may be a later tab if the first is
    // disabled.
    if (!index) return;
    this._handleClick(index, this.preventEmitTabChangeOnInit());
    // `_handleClick` does nothing while clicks are blocked, so this line makes sure that the tab
    // is selected even then, though without an event.
    this.translate(index);
  }
}
