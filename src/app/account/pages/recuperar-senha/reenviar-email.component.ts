/*
 * Tells the customer to open the link that was sent by e-mail, or that this link has expired, and
 * offers to send another one. The component keeps no state and sends nothing: `linkExpirado`
 * selects the text, and the button emits `resendMail`, so that the parent decides how to repeat
 * the request.
 */
import { booleanAttribute, Component, input, output } from '@angular/core';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

@Component({
  selector: 'qor-reenviar-email',
  imports: [ButtonsModule],
  template: `
    @if (linkExpirado()) {
      <p>
        O link enviado para o seu e-mail <b>expirou!</b> Clique no botão “Reenviar e-mail” para receber um novo link.
      </p>
    } @else {
      <p>
        Clique no link enviado para <b class="fs-mask">{{ contatoCliente() }}</b> para validarmos seu acesso e você
        passará para a próxima etapa automaticamente.
      </p>
      <p>Não recebeu o e-mail ainda?</p>
    }
    <qor-button type="outline" (btnClick)="resendMail.emit()">Reenviar e-mail</qor-button>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: 1rem;
      overflow-wrap: anywhere;
      text-align: center;
    }
  `,
})
export class ReenviarEmailComponent {
  readonly contatoCliente = input('');
  readonly linkExpirado = input(false, { transform: booleanAttribute });

  readonly resendMail = output();
}
