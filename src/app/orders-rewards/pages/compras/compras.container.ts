/*
 * Connects the list of purchases to the state and to the router. Each entry to the page, change of
 * tab or retry reads both lists again through `lerListas`, and the signals carry the results and
 * their request statuses to `ComprasComponent`. A return to the app does the same silently,
 * provided that the page is in front and no list is loading.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { onResume } from '@app/core/device/on-resume';
import { type Compra } from '@app/core/models/compra';
import { injectInFront } from '@app/core/navigation/in-front';
import { ComprasComponent } from '@app/orders-rewards/pages/compras/compras.component';
import { RequestStatus } from '@app/state/base/request-status';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

@Component({
  selector: 'qor-compras-container',
  imports: [ComprasComponent],
  template: `
    <qor-compras
      class="qor-page-content"
      [compras]="compras() ?? []"
      [listas]="listas()"
      [trocasDevolucaoEmAndamento]="trocasDevolucao() ?? []"
      [prazoTroca]="prazoTroca() ?? 0"
      [prazoDevolucao]="prazoDevolucao() ?? 0"
      (compraClick)="compraClick($event)"
      (trocaDevolucaoClick)="trocaDevolucaoClick($event)"
      (tabChange)="lerListas()"
      (tentarDeNovo)="lerListas()"
      (voltar)="voltar()"
    />
  `,
})
export class ComprasContainerComponent {
  private readonly router = inject(Router);
  private readonly compraFacade = inject(CompraFacade);

  protected readonly compras = toSignal(this.compraFacade.compras$);
  /**
   * `requireSync` makes `toSignal` throw unless `listas$` emits at once on subscription. In
   * exchange the value is never undefined, so it can be destructured without a fallback.
   */
  protected readonly listas = toSignal(this.compraFacade.listas$, { requireSync: true });
  protected readonly trocasDevolucao = toSignal(this.compraFacade.trocaDevolucao$);
  protected readonly prazoTroca = toSignal(this.compraFacade.prazoTroca$);
  protected readonly prazoDevolucao = toSignal(this.compraFacade.prazoDevolucao$);

  constructor() {
    const isInFront = injectInFront();
    // One loading list is enough to skip both: if `compras` has loaded but `trocaDevolucao` is
    // still running, neither is requested again.
    onResume(() => {
      const { compras, trocaDevolucao } = this.listas();
      // Don't replace a running request: the customer must hear of its failure.
      if (isInFront() && ![compras, trocaDevolucao].includes(RequestStatus.LOADING)) this.lerListas(true);
    });
  }

  /**
   * Runs at each visit, so a purchase made since the last one appears in the list.
   */
  ionViewWillEnter(): void {
    this.lerListas();
    this.compraFacade.getPrazoTrocaDevolucao();
  }

  /**
   * The template's events pass no argument, so their reads aren't silent. Only the return to the
   * app passes true.
   */
  protected lerListas(calada = false): void {
    this.compraFacade.getCompras(calada);
    this.compraFacade.getTrocaDevolucao(calada);
  }

  /** Opens the menu, even if the customer has come from another page. */
  protected voltar(): void {
    void this.router.navigateByUrl('/menu');
  }

  protected compraClick({ id }: Compra): void {
    void this.router.navigateByUrl(`/minha-conta/detalhes-compra/${id}`);
  }

  /**
   * A purchase that can still be exchanged or returned opens the form to request it; any other,
   * such as an exchange already under way, opens its details.
   */
  protected trocaDevolucaoClick(compra: Compra): void {
    if (compra.efetuar_troca || compra.efetuar_devolucao) {
      void this.router.navigateByUrl(`/minha-conta/pedidos/solicitar-troca-ou-devolucao/${compra.id}`);
    } else {
      this.compraClick(compra);
    }
  }
}
