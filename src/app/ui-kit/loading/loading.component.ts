/*
 * Shows `LoadingSpinnerComponent` above a line of text in a backdrop whose `status` role lets
 * screen readers announce it.
 */
import { Component, input } from '@angular/core';
import { LoadingSpinnerComponent } from '@app/ui-kit/loading/loading-spinner.component';

/** A spinner that covers the whole screen and blocks every press. */
@Component({
  selector: 'qor-loading',
  imports: [LoadingSpinnerComponent],
  template: `
    <div class="qor-common-backdrop show" role="status">
      <div class="column">
        <qor-loading-spinner />
        <span class="qor-color-secondary-main">{{ textLoading() || 'Carregando ' }}</span>
      </div>
    </div>
  `,
  styles: `
    .column {
      display: flex;
      flex-direction: column;
      align-items: center;
      padding: 0 1.5rem 1.5rem;
      border-radius: 8px;
      background: var(--qor-color-app-background-main);
    }
  `,
})
export class LoadingComponent {
  /**
   * Null, undefined and an empty string all give way to the text "Carringando" in the template.
   */
  readonly textLoading = input<string | null>();
}
