import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { temCodigoAberto } from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/pagar/relogio-da-loja.service';

/** Tells whether there is an open purchase, and opens the payment page for that purchase. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoService {
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$, { initialValue: null });
  private readonly enviada = toSignal(this.compraEmProcessoFacade.enviada$);

  /**
   * True if the app has asked, since its start, whether to continue an open purchase. Questions don't count while an
   * earlier payment may still succeed: its failure would be news. A logout doesn't change this.
   */
  perguntou = false;

  /**
   * True if there is an open purchase. In this case, the getter also asks the customer whether to continue the
   * purchase.
   */
  get temCompraEmProcesso(): boolean {
    if (!this.compra() && !this.enviada()) return false;
    this.askFinalizarCompraEmProcesso();
    return true;
  }

  /**
   * True while the customer can still pay with the code of a digital wallet. Don't offer another way to pay during this
   * time: the customer could pay twice.
   */
  get temCodigoAberto(): boolean {
    return temCodigoAberto(this.compra(), this.relogio.agora());
  }

  /** The URL of the page that is opening. If no page is opening, the URL of the page on the screen. */
  get pagina(): string {
    return (this.router.currentNavigation()?.extractedUrl ?? this.router.url).toString();
  }

  /** Opens the payment page, unless it is already open or opening. `perguntar`: asks the customer first. */
  continuarCompra(perguntar: boolean): void {
    if (this.pagina.startsWith('/pagamento')) return;
    if (perguntar) this.askFinalizarCompraEmProcesso();
    else this.redirecionarParaPagamento();
  }

  askFinalizarCompraEmProcesso(): void {
    this.perguntou = !this.conferirCompraService.podeSerPaga(this.compra());
    this.dialogService
      .perguntar({
        title: 'Compra não finalizada',
        subTitle: 'Sua compra está em processo de finalização. Deseja continuar o processo?',
        buttonConfirmText: 'Sim',
        buttonCancelText: 'Agora não',
      })
      .pipe(filter((continuar) => continuar))
      .subscribe(() => this.redirecionarParaPagamento());
  }

  redirecionarParaPagamento(): void {
    void this.router.navigateByUrl(this.temCodigoAberto ? 'pagamento/carteira-digital' : 'pagamento');
  }
}
