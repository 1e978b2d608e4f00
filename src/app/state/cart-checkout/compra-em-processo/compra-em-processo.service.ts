import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { temCodigoAberto } from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/pagar/relogio-da-loja.service';

/** Knows whether a purchase waits for its payment, and leads the customer back to it. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoService {
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$, { initialValue: null });
  private readonly enviada = toSignal(this.compraEmProcessoFacade.enviada$);

  /** Not a plain check: if there is an open purchase, this also asks the customer whether to go on with it. */
  get temCompraEmProcesso(): boolean {
    if (!this.compra() && !this.enviada()) return false;
    this.askFinalizarCompraEmProcesso();
    return true;
  }

  /** A wallet's code can still be paid: no other way to pay may be offered. */
  get temCodigoAberto(): boolean {
    return temCodigoAberto(this.compra(), this.relogio.agora());
  }

  askFinalizarCompraEmProcesso(): void {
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
