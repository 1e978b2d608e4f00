/*
 * Draws twelve bars, hidden from screen readers, and gives each its number, 1 to 12, as `--bar`.
 */
import { Component } from '@angular/core';

@Component({
  selector: 'qor-loading-spinner',
  template: `
    @for (bar of bars; track bar) {
      <span [style.--bar]="bar"></span>
    }
  `,
  styleUrl: './loading-spinner.component.scss',
  host: { 'aria-hidden': 'true' },
})
export class LoadingSpinnerComponent {
  protected readonly bars = Array.from({ length: 12 }, (_, index) => index + 1);
}
