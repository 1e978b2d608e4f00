/*
 * Tells the customer that the address gets no delivery but that a pick-up in a store is possible.
 * The button's event carries no value.
 */
import { Component, output } from '@angular/core';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

@Component({
  selector: 'qor-somente-retirada',
  imports: [ButtonsModule],
  template: `
    <h1>Atenção</h1>
    <p>
      O serviço de entrega ainda não está disponível para seu endereço, mas é possível realizar compras para a retirada
      em uma de nossas lojas.
    </p>
    <qor-button (btnClick)="confirm.emit()">Ok, entendi</qor-button>
  `,
  styleUrl: './validar-cep.scss',
})
export class SomenteRetiradaComponent {
  readonly confirm = output();
}
