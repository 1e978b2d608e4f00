/*
 * Draws a trail of buttons with arrows between them, and hands the link of a pressed entry to the
 * page instead of navigating.
 */
import { Component, input, output } from '@angular/core';

export interface BreadcrumbItem {
  label: string;
  /** Emitted by `breadCrumbClick` when the entry is pressed. The page must then open the link. */
  link: string;
}

@Component({
  selector: 'qor-breadcrumb',
  template: `
    @for (step of breadcrumbs(); track $index) {
      <button
        type="button"
        [class.last]="$last"
        [attr.aria-current]="$last ? 'page' : null"
        (click)="handleClick($last, step.link)"
      >
        {{ step.label }}
      </button>
      @if (!$last) {
        <i class="icon-chevron_right" aria-hidden="true"></i>
      }
    }
  `,
  styleUrl: './breadcrumb.component.scss',
})
export class BreadcrumbComponent {
  readonly breadcrumbs = input<readonly BreadcrumbItem[]>([]);

  readonly breadCrumbClick = output<string>();

  /**
   * The last entry stands for the current page. Its button isn't disabled, so this check is what
   * ignores the press.
   */
  protected handleClick(isLast: boolean, link: string): void {
    if (!isLast) this.breadCrumbClick.emit(link);
  }
}
