import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { CepDigitadoService } from '@app/cart-delivery/form-endereco/cep-digitado.service';
import { FormEnderecoModule } from '@app/cart-delivery/form-endereco/form-endereco.module';
import { EtapasCompraService } from '@app/checkout/etapas/etapas-compra.service';
import { type Endereco } from '@app/core/models/endereco';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { StepperDesktopModule } from '@app/ui-kit/stepper-desktop/stepper-desktop.module';

const TITULOS: Partial<Record<string, string>> = { novo: 'Novo Endereço', editar: 'Editar Endereço' };

/** An address, without leaving the wide checkout. */
@Component({
  selector: 'qor-alterar-endereco-container',
  imports: [FormEnderecoModule, StepperDesktopModule],
  providers: [CepDigitadoService],
  template: `
    <div class="qor-page-content">
      @if (isFromResumoCompra()) {
        <qor-stepper-desktop
          [logoSrc]="logo()"
          [fallbackImageUrl]="logoFallback()"
          [steps]="etapas"
          [url_google]="urlGoogle()"
        />
      }
      <!-- Each visit has a card of its own. -->
      @for (visita of [visita()]; track $index + visita) {
        <qor-endereco
          entregaRetiradaTemplate
          [endereco]="endereco()"
          [enderecoDoCep]="cepDigitado.endereco()"
          [cepAtendido]="cepDigitado.atendido()"
          [cepValido]="cepDigitado.atendido()"
          [cepRecusado]="cepDigitado.recusado()"
          [possuiEnderecoCadastrado]="possuiEnderecoCadastrado()"
          [loading]="cepDigitado.loading() || loadingEndereco()"
          [manualTitle]="manualTitle"
          (changeCep)="cepDigitado.consultar($event)"
          (confirm)="saveEndereco($event)"
          (closeClicked)="onCloseClick()"
        />
      }
    </div>
  `,
})
export class AlterarEnderecoContainerComponent {
  private readonly router = inject(Router);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly etapasCompraService = inject(EtapasCompraService);
  protected readonly cepDigitado = inject(CepDigitadoService);

  private readonly acao = inject(ActivatedRoute).snapshot.paramMap.get('acao') ?? '';
  protected readonly manualTitle = TITULOS[this.acao] ?? null;
  protected readonly isFromResumoCompra = signal<string | null>(null);
  protected readonly visita = signal(0);

  protected readonly logo = toSignal(this.etapasCompraService.logo$);
  protected readonly logoFallback = toSignal(this.etapasCompraService.logoFallback$);
  protected readonly urlGoogle = toSignal(this.etapasCompraService.urlGoogle$);
  protected readonly etapas = this.etapasCompraService.etapas('Entrega');

  protected readonly loadingEndereco = toSignal(this.enderecoFacade.loading$, { initialValue: false });
  protected readonly possuiEnderecoCadastrado = toSignal(this.enderecoFacade.possuiEnderecoCadastrado$, {
    initialValue: false,
  });
  private readonly selecionado = toSignal(this.enderecoFacade.enderecoSelecionado$, { initialValue: null });
  private readonly marcado = computed(() => (this.acao === 'novo' ? null : this.selecionado()));
  /** What was stored, until another CEP is typed. */
  protected readonly endereco = computed(() => {
    const [marcado, doCep] = [this.marcado(), this.cepDigitado.endereco()];
    return doCep && doCep.cep !== marcado?.cep ? doCep : marcado;
  });

  ionViewWillEnter(): void {
    const { queryParamMap } = this.router.parseUrl(this.router.url);
    this.isFromResumoCompra.set(queryParamMap.get('isFromResumoCompra'));
    this.cepDigitado.esquecer();
    this.enderecoFacade.getEnderecos();
    this.visita.update((visita) => visita + 1);
  }

  /** Not before: after a refused save the next one is about the same address. */
  ionViewWillLeave(): void {
    this.cepDigitado.esquecer();
    this.enderecoFacade.selectEndereco(null);
  }

  /** The marked one keeps its id, whatever its CEP is now. */
  protected saveEndereco(endereco: Endereco): void {
    this.enderecoFacade.saveEndereco({ ...this.marcado(), ...endereco }, '/entrega-retirada');
  }

  protected onCloseClick(): void {
    void this.router.navigate(['/entrega-retirada'], { queryParamsHandling: 'preserve' });
  }
}
