/*
 * Adds dragging of the header row to the shared tab selection. A mouse press hands the row to the
 * drag service, whose `disableClick` the base class checks before it selects a tab.
 */
import { booleanAttribute, Component, type ElementRef, input, viewChild } from '@angular/core';
import { TabGroupBaseDirective } from '@app/ui-kit/tabs/tab-group-base.directive';
import { TabItemComponent } from '@app/ui-kit/tabs/tab-item.component';

@Component({
  selector: 'qor-tab-group',
  imports: [TabItemComponent],
  templateUrl: './tab-group.component.html',
  styleUrl: './tab-group.component.scss',
})
export class TabGroupComponent extends TabGroupBaseDirective {
  readonly rounded = input(false, { transform: booleanAttribute });
  readonly scrollable = input(false, { transform: booleanAttribute });

  private readonly header = viewChild.required<ElementRef<HTMLElement>>('header');

  /** All tab groups share one drag service, so it must be told which row to move. */
  protected onMouseDown(event: MouseEvent): void {
    // Must be set before the call below, or the service could still hold another group's row.
    this.dragScroll.slider = this.header().nativeElement;
    this.dragScroll.onMouseDown(event);
  }
}
