/*
 * Draws placeholder bars in the shape of a card with a header, rows of two bars and a button-sized
 * block, followed by a second such block below the card. It takes no input and has no state: the
 * skeleton directive is always switched on, so the parent decides when to show this component and
 * when to remove it.
 */
import { Component } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-card-detalhes-cobranca-skeleton',
  imports: [SkeletonModule],
  template: `
    <div class="card">
      <div class="header">
        <ng-container *qorSkeleton="true; width: '24px'; height: '24px'" />
        <ng-container *qorSkeleton="true; width: '176px'; height: '21px'" />
      </div>
      <div class="qor-divider"></div>
      @for (linha of linhas; track $index) {
        @if ($last) {
          <div class="qor-divider"></div>
        }
        <div class="linha">
          @for (largura of linha; track $index) {
            <ng-container *qorSkeleton="true; width: largura; height: '18px'" />
          }
        </div>
      }
      <ng-container *qorSkeleton="true; height: '50px'; radius: '5px'" />
    </div>
    <ng-container *qorSkeleton="true; height: '50px'; radius: '5px'" />
  `,
  styles: `
    :host {
      display: grid;
      width: min(100%, 320px);
      margin-inline: auto;
      gap: 0.75rem;
    }

    .card {
      display: grid;
      padding: 20px;
      border-radius: 8px;
      background: #fff;
      box-shadow: var(--qor-shadow-card);
      gap: 0.75rem;
    }

    .header,
    .linha {
      display: flex;
      gap: 0.5rem;
    }

    .linha {
      justify-content: space-between;
    }
  `,
})
export class CardDetalhesCobrancaSkeletonComponent {
  /**
   * One inner array per row, holding the widths of its bars. `space-between` pushes the two bars
   * to opposite edges. Order matters: the template puts a divider above the last row.
   */
  protected readonly linhas = [
    ['56px', '70px'],
    ['96px', '42px'],
    ['59px', '70px'],
    ['35px', '73px'],
  ];
}
