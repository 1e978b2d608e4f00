/*
 * Connects the profile page to the state: it turns the streams of the facades into signals for the
 * inputs and answers the outputs with a navigation or a call to a facade. Entering the page
 * requests addresses and coupons, and their results arrive through the same signals. For an
 * address, the selection in the facade carries the choice over to the form page, since the URL
 * doesn't contain the id.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { PerfilComponent } from '@app/account/pages/perfil/perfil.component';
import { CadastroNaoLidoComponent } from '@app/account/shared-forms/pessoa/cadastro-nao-lido.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type Cupom } from '@app/core/models/cupom';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

@Component({
  selector: 'qor-perfil-container',
  imports: [CadastroNaoLidoComponent, PerfilComponent],
  template: `
    @if (cliente(); as cliente) {
      <qor-perfil
        class="qor-page-content"
        [cliente]="cliente"
        [enderecos]="enderecos()"
        [enderecosNaoLidos]="enderecosNaoLidos()"
        [cupons]="cupons()"
        [isDesktop]="isDesktop()"
        (editarDados)="goTo('dados-cadastrais')"
        (editarDadosComerciais)="goTo('dados-comerciais')"
        (visualizarCupons)="goTo('cupons-de-credito')"
        (lerEnderecos)="enderecoFacade.getEnderecos()"
        (adicionarEndereco)="abrirEndereco(null)"
        (editarEndereco)="abrirEndereco($event.id)"
        (alterarSenha)="goTo('alterar-senha')"
        (excluirConta)="goTo('excluir-conta')"
      />
    } @else if (cadastroNaoLido()) {
      <qor-cadastro-nao-lido class="qor-page-content" title="Meu perfil" />
    }
  `,
})
export class PerfilContainerComponent {
  private readonly router = inject(Router);
  /**
   * Not private, because the template calls `getEnderecos()` on it directly.
   */
  protected readonly enderecoFacade = inject(EnderecoFacade);
  private readonly cupomFacade = inject(CupomFacade);
  private readonly clienteFacade = inject(ClienteFacade);

  protected readonly cliente = toSignal(this.clienteFacade.cliente$);
  protected readonly cadastroNaoLido = toSignal(this.clienteFacade.cadastroNaoLido$);
  /**
   * The initial value covers the time before the first emission, so the page gets an empty list
   * instead of undefined.
   */
  protected readonly enderecos = toSignal(this.enderecoFacade.enderecosArray$, { initialValue: [] });
  protected readonly enderecosNaoLidos = toSignal(this.enderecoFacade.enderecosNaoLidos$, { initialValue: false });
  protected readonly isDesktop = toSignal(inject(LayoutUtilsService).isDesktop$, { initialValue: false });
  private readonly meusCupons = toSignal(this.cupomFacade.meusCupons$, { initialValue: [] });
  private readonly lidos = toSignal(this.cupomFacade.loaded$, { initialValue: false });
  private readonly cuponsNaoLidos = toSignal(this.cupomFacade.hasError$, { initialValue: false });
  /**
   * Null stands for "not known": before the coupons are loaded and after an error. Without that, a
   * failed request would look like 0 coupons. Of three coupons, one used in a purchase and one
   * expired, 1 is counted.
   */
  protected readonly cupons = computed(() =>
    this.lidos() && !this.cuponsNaoLidos() ? this.meusCupons().filter(isCupomDisponivel).length : null,
  );

  /**
   * Ionic calls this each time the page is entered, also on return to a page kept alive, whereas a
   * constructor would run only once.
   */
  ionViewWillEnter(): void {
    this.enderecoFacade.getEnderecos();
    this.cupomFacade.getCupons();
  }

  protected goTo(pagina: string): void {
    // Takes the part of the path after `/minha-conta/`, without a leading slash.
    void this.router.navigateByUrl(`/minha-conta/${pagina}`);
  }

  /** Opens the form for the address with this id. Without an id, opens an empty form for a new address. */
  protected abrirEndereco(id: number | null | undefined): void {
    // Selects before navigating, so that the choice is in place when the form opens. Null replaces
    // an earlier selection, which a new address would otherwise inherit.
    this.enderecoFacade.selectEndereco(id);
    this.goTo('endereco');
  }
}

/**
 * A coupon counts if it has an id, belongs to no purchase and has no expiry date or one still
 * ahead. The clock is not a signal, so a coupon that expires while the page is open is counted
 * until one of the signals in `cupons` changes. As a `const` below the class it is ready in time,
 * because `cupons` is computed only when read.
 */
const isCupomDisponivel = ({ id, compra_id, validade }: Cupom): boolean =>
  Boolean(id && !compra_id && (!validade || validade > new Date()));
