import { booleanAttribute, Component, input, output } from '@angular/core';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/** Shown instead of a purchase while it loads, and if it couldn't be read. */
@Component({
  selector: 'qor-compra-ausente',
  imports: [NaoLidoComponent, SkeletonModule],
  template: `
    @if (naoLida()) {
      <qor-nao-lido text="Não foi possível carregar a compra." (tentarDeNovo)="tentarDeNovo.emit()" />
    } @else {
      <ng-container *qorSkeleton="true; repeat: 3; height: '8rem'; radius: '5px'" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 0.938rem;
    }
  `,
})
export class CompraAusenteComponent {
  readonly naoLida = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
}
