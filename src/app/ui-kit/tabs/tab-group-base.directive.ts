/*
 * Holds the selection that the tab groups share. `selected` drives both the shift of the row and
 * the `isShown` flag of each tab; a click passes through `_handleClick`, which may emit, to
 * `translate`, which only selects.
 */
import {
  type AfterViewInit,
  computed,
  contentChildren,
  Directive,
  effect,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { ScrollableService } from '@app/core/device/scrollable.service';
import { TabComponent } from '@app/ui-kit/tabs/tab.component';

/** All panes stand in one row, which slides to the selected pane. */
@Directive()
export abstract class TabGroupBaseDirective implements AfterViewInit {
  readonly color = input('primary');
  readonly initialIndex = input<number>();

  readonly tabChange = output<number>();

  protected readonly tabs = contentChildren(TabComponent, { descendants: true });
  protected readonly selected = signal(0);
  /**
   * The index of the last tab with a `chidrenLabel`, or -1 if no tab has one.
   */
  protected readonly lastChildrenIndex = signal(-1);
  /**
   * Each pane is 100% wide, so index 2 gives `translateX(-200%)`.
   */
  protected readonly shift = computed(() => `translateX(${-100 * this.selected()}%)`);
  protected readonly dragScroll = inject(ScrollableService);

  constructor() {
    effect(() => this.tabs().forEach((tab, index) => tab.isShown.set(index === this.selected())));
  }

  get selectedIndex(): number {
    return this.selected();
  }

  ngAfterViewInit(): void {
    this.initTabGroup();
  }

  initTabGroup(): void {
    const tabs = this.tabs();
    this.lastChildrenIndex.set(tabs.map((tab) => tab.chidrenLabel() !== '').lastIndexOf(true));
    // Starts at the first enabled tab. If all are disabled or there are none, `findIndex` gives
    // -1, which becomes 0.
    this.translate(
      Math.max(
        0,
        tabs.findIndex((tab) => !tab.disabled()),
      ),
    );
  }

  /** With `quiet`, `tabChange` isn't emitted. */
  _handleClick(index: number, quiet = false): void {
    // Ignores the selected tab, and also clicks while the drag service has `disableClick` set.
    if (index === this.selected() || this.dragScroll.disableClick) return;
    this.translate(index);
    if (!quiet) this.tabChange.emit(index);
  }

  translate(index: number): void {
    this.selected.set(index);
  }
}
