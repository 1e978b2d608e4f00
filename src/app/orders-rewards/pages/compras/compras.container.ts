import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { type Compra } from '@app/core/models/compra';
import { ComprasComponent } from '@app/orders-rewards/pages/compras/compras.component';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/** The customer's purchases, exchanges and returns. */
@Component({
  selector: 'qor-compras-container',
  imports: [ComprasComponent],
  template: `
    <qor-compras
      class="qor-page-content"
      [compras]="compras() ?? []"
      [falharam]="comprasFalharam()"
      [trocasDevolucaoEmAndamento]="trocasDevolucao() ?? []"
      [prazoTroca]="prazoTroca() ?? 0"
      [prazoDevolucao]="prazoDevolucao() ?? 0"
      [loading]="loading() ?? false"
      [hasError]="hasError() ?? false"
      (compraClick)="compraClick($event)"
      (trocaDevolucaoClick)="trocaDevolucaoClick($event)"
      (tabChange)="getCompras()"
      (tentarDeNovo)="getCompras()"
      (voltar)="voltar()"
    />
  `,
})
export class ComprasContainerComponent {
  private readonly router = inject(Router);
  private readonly compraFacade = inject(CompraFacade);

  protected readonly compras = toSignal(this.compraFacade.compras$);
  protected readonly comprasFalharam = toSignal(this.compraFacade.comprasFalharam$, { initialValue: false });
  protected readonly trocasDevolucao = toSignal(this.compraFacade.trocaDevolucao$);
  protected readonly prazoTroca = toSignal(this.compraFacade.prazoTroca$);
  protected readonly prazoDevolucao = toSignal(this.compraFacade.prazoDevolucao$);
  protected readonly loading = toSignal(this.compraFacade.loading$);
  protected readonly hasError = toSignal(this.compraFacade.hasError$);

  ionViewWillEnter(): void {
    this.getCompras();
    this.compraFacade.getTrocaDevolucao();
    this.compraFacade.getPrazoTrocaDevolucao();
  }

  protected getCompras(): void {
    this.compraFacade.getCompras();
  }

  /** Whatever lies behind: the way back from a request would lead into it again. */
  protected voltar(): void {
    void this.router.navigateByUrl('/menu');
  }

  protected compraClick({ id }: Compra): void {
    void this.router.navigateByUrl(`/minha-conta/detalhes-compra/${id}`);
  }

  protected trocaDevolucaoClick(compra: Compra): void {
    if (compra.efetuar_troca || compra.efetuar_devolucao) {
      void this.router.navigateByUrl(`/minha-conta/pedidos/solicitar-troca-ou-devolucao/${compra.id}`);
    } else {
      this.compraClick(compra);
    }
  }
}
