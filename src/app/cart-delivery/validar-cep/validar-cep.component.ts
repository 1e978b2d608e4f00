import { booleanAttribute, Component, input, output } from '@angular/core';
import { AvisoCepComponent } from '@app/cart-delivery/validar-cep/aviso-cep.component';
import { CepNaoAtendidoComponent } from '@app/cart-delivery/validar-cep/cep-nao-atendido.component';
import { SolicitarCepComponent } from '@app/cart-delivery/validar-cep/solicitar-cep.component';

export type TelaValidarCep = 'solicitarCep' | 'cepNaoAtendido' | 'apenasRetirada' | 'solicitacaoCadastrada';

@Component({
  selector: 'qor-validar-cep',
  imports: [AvisoCepComponent, CepNaoAtendidoComponent, SolicitarCepComponent],
  template: `
    @switch (type()) {
      @case ('solicitarCep') {
        <qor-solicitar-cep
          [cepInvalido]="cepInvalido()"
          [loading]="loading()"
          (confirm)="confirmSolicitarCep.emit($event)"
        />
      }
      @case ('cepNaoAtendido') {
        <qor-cep-nao-atendido
          [loading]="loading()"
          (confirm)="confirmCepNaoAtendido.emit($event)"
          (outroCep)="outroCep.emit()"
        />
      }
      @case ('apenasRetirada') {
        <qor-aviso-cep titulo="Atenção" (confirm)="confirmSomenteRetirada.emit()">
          O serviço de entrega ainda não está disponível para seu endereço, mas é possível realizar compras para a
          retirada em uma de nossas lojas.
        </qor-aviso-cep>
      }
      @case ('solicitacaoCadastrada') {
        <qor-aviso-cep titulo="Solicitacação já cadastrada" (confirm)="confirmSolicitacaoCadastrada.emit()">
          Já cadastramos um aviso para este email. Você será avisado(a) quando houver disponibilidade de entrega para o
          CEP informado
        </qor-aviso-cep>
      }
    }
  `,
})
export class ValidarCepComponent {
  readonly type = input<TelaValidarCep>('solicitarCep');
  readonly cepInvalido = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });

  readonly confirmSolicitarCep = output<string>();
  readonly confirmCepNaoAtendido = output<string>();
  readonly outroCep = output();
  readonly confirmSomenteRetirada = output();
  readonly confirmSolicitacaoCadastrada = output();
}
