/*
 * Tells the customer that a notice for this e-mail address already exists. The button emits true,
 * but `ValidarCepComponent` passes the event on without this value.
 */
import { Component, output } from '@angular/core';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

@Component({
  selector: 'qor-solicitacao-cadastrada',
  imports: [ButtonsModule],
  template: `
    <h1>Solicitacação já cadastrada</h1>
    <p>
      Já cadastramos um aviso para este email. Você será avisado(a) quando houver disponibilidade de entrega para o CEP
      informado
    </p>
    <qor-button (btnClick)="confirm.emit(true)">Ok, entendi</qor-button>
  `,
  styleUrl: './validar-cep.scss',
})
export class SolicitacaoCadastradaComponent {
  readonly confirm = output<boolean>();
}
