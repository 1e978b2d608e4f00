import { Component, inject } from '@angular/core';
import { EnderecoAbertoService } from '@app/cart-delivery/form-endereco/endereco-aberto.service';
import { ListaFalhouComponent } from '@app/catalogue/presentation/listagem/lista-falhou.component';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/** In the form's place, until its address is there. */
@Component({
  selector: 'qor-endereco-por-vir',
  imports: [ListaFalhouComponent, SkeletonModule],
  template: `
    @if (aberto.falhou()) {
      <qor-lista-falhou text="Não foi possível carregar o endereço." (tentarDeNovo)="aberto.ler()" />
    } @else {
      <ng-container *qorSkeleton="true; height: '400px'; radius: '5px'" />
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class EnderecoPorVirComponent {
  protected readonly aberto = inject(EnderecoAbertoService);
}
