/*
 * Shows one of four screens, chosen by `type`, and passes the screen's events on to the parent. It
 * never changes the screen itself: after an event, the parent must set another `type` or close the
 * window. A change of `type` destroys the old screen with the text typed in it, so a return to the
 * first screen starts with an empty field.
 */
import { booleanAttribute, Component, input, output } from '@angular/core';
import { CepNaoAtendidoComponent } from '@app/cart-delivery/validar-cep/cep-nao-atendido.component';
import { SolicitacaoCadastradaComponent } from '@app/cart-delivery/validar-cep/solicitacao-cadastrada.component';
import { SolicitarCepComponent } from '@app/cart-delivery/validar-cep/solicitar-cep.component';
import { SomenteRetiradaComponent } from '@app/cart-delivery/validar-cep/somente-retirada.component';

export type TelaValidarCep = 'solicitarCep' | 'cepNaoAtendido' | 'apenasRetirada' | 'solicitacaoCadastrada';

@Component({
  selector: 'qor-validar-cep',
  imports: [CepNaoAtendidoComponent, SolicitacaoCadastradaComponent, SolicitarCepComponent, SomenteRetiradaComponent],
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
        <qor-somente-retirada (confirm)="confirmSomenteRetirada.emit()" />
      }
      @case ('solicitacaoCadastrada') {
        <qor-solicitacao-cadastrada (confirm)="confirmSolicitacaoCadastrada.emit()" />
      }
    }
  `,
})
export class ValidarCepComponent {
  readonly type = input<TelaValidarCep>('solicitarCep');
  /**
   * Reaches only the screen that asks for the CEP, while `loading` also reaches the one that asks
   * for the e-mail address.
   */
  readonly cepInvalido = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });

  readonly confirmSolicitarCep = output<string>();
  /**
   * Carries the e-mail address, not the CEP. `ValidarCepContainerComponent` adds the CEP from the
   * state.
   */
  readonly confirmCepNaoAtendido = output<string>();
  readonly outroCep = output();
  readonly confirmSomenteRetirada = output();
  readonly confirmSolicitacaoCadastrada = output();
}
