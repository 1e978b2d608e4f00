import { Component, inject, output, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { dequal } from 'dequal/lite';
import { combineLatest, debounceTime, distinctUntilChanged, filter } from 'rxjs';
import { type TelaValidarCep, ValidarCepComponent } from '@app/cart-delivery/validar-cep/validar-cep.component';
import { type CepData, CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { isJaCadastrada } from '@app/state/cart-checkout/cep/ja-cadastrada';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

@Component({
  selector: 'qor-validar-cep-container',
  imports: [ValidarCepComponent],
  template: `
    <qor-validar-cep
      [type]="currentView()"
      [cepInvalido]="!!error()"
      [loading]="loading()"
      (confirmSolicitarCep)="cepFacade.validarCepAtendidoPelaFilial($event)"
      (confirmCepNaoAtendido)="cepFacade.addSolicitacaoCep(cep(), $event)"
      (outroCep)="informarOutroCep()"
      (confirmSomenteRetirada)="validateSuccess.emit(false)"
      (confirmSolicitacaoCadastrada)="onConfirmSolicitacaoCadastrada()"
    />
  `,
})
export class ValidarCepContainerComponent {
  protected readonly cepFacade = inject(CepFacade);

  /** Emits true if the store delivers to the CEP, false if it only offers a pick-up. */
  readonly validateSuccess = output<boolean>();
  /** Emits after the customer has asked to be told when the store delivers to the CEP. */
  readonly solicitacaoEnviadaSuccess = output();

  protected readonly currentView = signal<TelaValidarCep>('solicitarCep');
  protected readonly cep = toSignal(this.cepFacade.cep$, { initialValue: '' });
  protected readonly error = toSignal(this.cepFacade.error$);
  protected readonly loading = toSignal(this.cepFacade.loading$, { initialValue: false });
  private readonly selecaoCdObrigatoria = toSignal(inject(ParametrosFacade).selecaoCdObrigatorio$);

  constructor() {
    combineLatest([this.cepFacade.isLoaded$, this.cepFacade.getData$, this.cepFacade.error$])
      .pipe(
        debounceTime(0), // the three values change together, but are emitted one after another
        // Drop repetitions of an answer, but not an equal answer to a second look-up. `isLoaded` is false between the
        // two answers, so this line must stand before `filter` to tell them apart.
        distinctUntilChanged(dequal),
        filter(([isLoaded]) => isLoaded),
        takeUntilDestroyed(),
      )
      .subscribe(([, data, error]) => this.validarCepAtendido(data, error));
  }

  protected informarOutroCep(): void {
    this.cepFacade.cepReset();
    this.currentView.set('solicitarCep');
  }

  protected onConfirmSolicitacaoCadastrada(): void {
    if (this.selecaoCdObrigatoria()) return this.informarOutroCep();
    this.cepFacade.cepReset();
    this.solicitacaoEnviadaSuccess.emit();
  }

  private validarCepAtendido(data: CepData, error: string | null): void {
    if (data.solicitacaoDeCepEnviada) {
      this.cepFacade.cepReset();
      this.solicitacaoEnviadaSuccess.emit();
      return;
    }
    if (isJaCadastrada(error)) this.currentView.set('solicitacaoCadastrada');
    else if (data.cepAtendido === false) this.currentView.set('cepNaoAtendido');
    else if (data.apenasRetirada) this.currentView.set('apenasRetirada');
    // Without an answer (`cepAtendido` is null) the screen stays open, and the next press looks the CEP up again.
    else if (data.cepAtendido) this.validateSuccess.emit(true);
  }
}
