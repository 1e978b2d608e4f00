import { booleanAttribute, Component, input, output } from '@angular/core';
import { ListaFalhouComponent } from '@app/catalogue/presentation/listagem/lista-falhou.component';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/** In a purchase's place while it loads, and when it doesn't come. */
@Component({
  selector: 'qor-compra-ausente',
  imports: [ListaFalhouComponent, SkeletonModule],
  template: `
    @if (naoCarregou()) {
      <qor-lista-falhou text="Não foi possível carregar a compra." (tentarDeNovo)="tentarDeNovo.emit()" />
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
  readonly naoCarregou = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
}
