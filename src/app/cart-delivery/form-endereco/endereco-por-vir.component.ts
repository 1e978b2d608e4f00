import { Component, inject } from '@angular/core';
import { EnderecoAbertoService } from '@app/cart-delivery/form-endereco/endereco-aberto.service';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/** Shown instead of the address form until the address has been read, or if it couldn't be read. */
@Component({
  selector: 'qor-endereco-por-vir',
  imports: [NaoLidoComponent, SkeletonModule],
  template: `
    @if (aberto.leituraAcabou()) {
      <qor-nao-lido text="Não foi possível carregar o endereço." (tentarDeNovo)="aberto.ler()" />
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
