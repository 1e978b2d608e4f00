/*
 * Draws grey placeholders in the shape of a card payment form, with no state or input of its own:
 * two lines of text, a row of four small boxes, six tiles in two columns, a divider and three more
 * bars.
 */
import { Component } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/**
 * The number lists only set how many placeholders are drawn, and each number is also the `track`
 * key, so it must not repeat within its list. The six tiles have no width here because the grid
 * columns size them.
 */
@Component({
  selector: 'qor-credito-opcao-pagamento-skeleton',
  imports: [SkeletonModule],
  template: `
    <ng-container *qorSkeleton="true; width: '214px'; height: '18px'" />
    <ng-container *qorSkeleton="true; width: '251px'; height: '14px'" />
    <div class="bandeiras">
      @for (bandeira of [1, 2, 3, 4]; track bandeira) {
        <ng-container *qorSkeleton="true; width: '38px'; height: '25px'; radius: '5px'" />
      }
    </div>
    <div class="formas">
      @for (forma of [1, 2, 3, 4, 5, 6]; track forma) {
        <ng-container *qorSkeleton="true; height: '50px'; radius: '5px'" />
      }
    </div>
    <div class="qor-divider"></div>
    <ng-container *qorSkeleton="true; width: '150px'; height: '18px'" />
    <ng-container *qorSkeleton="true; width: '330px'; height: '50px'; radius: '5px'" />
    <ng-container *qorSkeleton="true; width: '295px'; height: '14px'" />
  `,
  styles: `
    :host {
      display: grid;
      max-width: 33.8rem;
      padding: 1.5rem;
      gap: 1rem;
    }

    .bandeiras {
      display: flex;
      gap: 0.5rem;
    }

    .formas {
      display: grid;
      gap: 1rem;
      grid-template-columns: 1fr 1fr;
    }
  `,
})
export class CreditoOpcaoPagamentoSkeletonComponent {}
