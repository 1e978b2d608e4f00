import { booleanAttribute, Component, input } from '@angular/core';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/** In a purchase's place while it loads, and when it doesn't come. */
@Component({
  selector: 'qor-compra-ausente',
  imports: [EmptyModule, SkeletonModule],
  template: `
    @if (naoCarregou()) {
      <qor-empty image="shopping-bag.svg" text="Não foi possível carregar a compra." />
    } @else {
      <ng-container *qorSkeleton="true; repeat: 3; height: '8rem'; radius: '5px'" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 0.938rem;
    }

    qor-empty {
      padding: 2rem 0;
    }
  `,
})
export class CompraAusenteComponent {
  readonly naoCarregou = input(false, { transform: booleanAttribute });
}
