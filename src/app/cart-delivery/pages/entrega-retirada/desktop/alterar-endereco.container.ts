/*
 * Shows the address form for a new or an existing address, depending on the route's `acao`, and
 * returns to the delivery page afterwards. On each entry the page reads the query parameters and
 * tells `EnderecoAbertoService` whether the address is new. From then on the form shows what the
 * saved address and the CEP lookup yield together. Saving merges the form's data into the saved
 * address.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { CepDigitadoService } from '@app/cart-delivery/form-endereco/cep-digitado.service';
import { EnderecoAbertoService } from '@app/cart-delivery/form-endereco/endereco-aberto.service';
import { FormEnderecoModule } from '@app/cart-delivery/form-endereco/form-endereco.module';
import { EtapasCompraComponent } from '@app/checkout/etapas/etapas-compra.component';
import { type Endereco } from '@app/core/models/endereco';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';

/**
 * Keyed by the route's `acao`. The partial type makes the compiler ask for a fallback for other
 * values.
 */
const TITULOS: Partial<Record<string, string>> = { novo: 'Novo Endereço', editar: 'Editar Endereço' };

/** The page with the address form that opens from the website's delivery page. */
@Component({
  selector: 'qor-alterar-endereco-container',
  imports: [EtapasCompraComponent, FormEnderecoModule],
  providers: [CepDigitadoService, EnderecoAbertoService],
  template: `
    <div class="qor-page-content">
      @if (isFromResumoCompra()) {
        <qor-etapas-compra atual="Entrega" />
      }
      @for (formulario of aberto.formularios(); track formulario.visita) {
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
          (confirm)="salvar($event)"
          (closeClicked)="onCloseClick()"
        />
      } @empty {
        <qor-endereco-por-vir />
      }
    </div>
  `,
})
export class AlterarEnderecoContainerComponent {
  private readonly router = inject(Router);
  private readonly enderecoFacade = inject(EnderecoFacade);
  protected readonly aberto = inject(EnderecoAbertoService);
  protected readonly cepDigitado = inject(CepDigitadoService);

  /**
   * Read once, when the page is created: a later change of the parameter in the same instance
   * would alter neither the title nor the kind of form.
   */
  private readonly acao = inject(ActivatedRoute).snapshot.paramMap.get('acao') ?? '';
  protected readonly manualTitle = TITULOS[this.acao] ?? null;
  /**
   * Holds the raw parameter, null if it is absent. Any non-empty text makes the template show the
   * steps of the purchase.
   */
  protected readonly isFromResumoCompra = signal<string | null>(null);

  protected readonly loadingEndereco = toSignal(this.enderecoFacade.loading$, { initialValue: false });
  protected readonly possuiEnderecoCadastrado = toSignal(this.enderecoFacade.possuiEnderecoCadastrado$, {
    initialValue: false,
  });
  /** The saved address, or the street, district and town of another CEP that the customer has typed. */
  protected readonly endereco = computed(() => {
    // If the customer types the saved CEP again, the saved address returns with all its data. If
    // nothing is saved, `salvo?.cep` is undefined, so a looked-up address with a CEP is used.
    const [salvo, doCep] = [this.aberto.endereco(), this.cepDigitado.endereco()];
    return doCep && doCep.cep !== salvo?.cep ? doCep : salvo;
  });

  ionViewWillEnter(): void {
    // Parsed anew on each entry, because Ionic may show the same instance again under other query
    // parameters.
    const { queryParamMap } = this.router.parseUrl(this.router.url);
    this.isFromResumoCompra.set(queryParamMap.get('isFromResumoCompra'));
    this.aberto.entrar(this.acao === 'novo');
  }

  ionViewWillLeave(): void {
    this.cepDigitado.soltar();
  }

  /** Adds the saved address's id to the form's data, which lack the id if the customer has typed another CEP. */
  protected salvar(endereco: Endereco): void {
    // The order matters: the form's values come last and replace the saved ones, while fields that
    // the form lacks, such as the id, remain. With no saved address the first spread adds nothing.
    this.aberto.salvar({ ...this.aberto.endereco(), ...endereco }, '/entrega-retirada');
  }

  protected onCloseClick(): void {
    // Keeps the query parameters, so `isFromResumoCompra` is still in the address after closing.
    void this.router.navigate(['/entrega-retirada'], { queryParamsHandling: 'preserve' });
  }
}
