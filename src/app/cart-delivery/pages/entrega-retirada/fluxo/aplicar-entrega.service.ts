import { inject, Injectable, signal } from '@angular/core';
import {
  asapScheduler,
  catchError,
  combineLatest,
  delayWhen,
  filter,
  map,
  type Observable,
  observeOn,
  of,
  switchMap,
  take,
} from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { pedindo } from '@app/state/base/pedindo';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { MudancaDeLojaFacade } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DesistirDaCompraFacade } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { PreferenciasService } from '@app/state/catalogue-customer/preferencias/preferencias.service';

/** The delivery address; null for a pick-up. */
type Destino = Endereco | null;

/**
 * Applies the choice of delivery or pick-up to the whole app, even if the customer has left the page before that is
 * done.
 */
@Injectable()
export class AplicarEntregaService {
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly desistirDaCompraFacade = inject(DesistirDaCompraFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly mudancaDeLojaFacade = inject(MudancaDeLojaFacade);
  private readonly preferenciasService = inject(PreferenciasService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly isSite = inject(LayoutUtilsService).isSite();

  readonly movendo = signal(false);

  /**
   * Moves the cart to the store `cd`, then applies the delivery address or the pick-up. If the cart can't move, `forma`
   * and address stay as they are.
   */
  mover(cdAtualId: number, cd: CentroDistribuicao, destino: Destino, depois: (movido: boolean) => void): void {
    this.movendo.set(true);
    this.devolverCompra()
      .pipe(switchMap((livre) => (livre ? this.mudancaDeLojaFacade.moverPara(cdAtualId, cd) : of(false))))
      .subscribe((movido) => {
        this.movendo.set(false);
        if (movido) this.aplicar(destino);
        depois(movido);
      });
  }

  /** Turns an open purchase back into a cart, which can move to another store. Emits false if that fails. */
  private devolverCompra(): Observable<boolean> {
    return this.compraProviderFacade.compraGuardada$.pipe(
      take(1),
      switchMap((compra) => {
        if (!compra) return of(true);
        const { id, filial_id, centro_distribuicao_id } = compra;
        return this.desistirDaCompraFacade.devolvida$.pipe(
          pedindo(() =>
            this.desistirDaCompraFacade.recriarCarrinhoContinuarComprando(id, filial_id, centro_distribuicao_id, true),
          ),
          take(1),
          observeOn(asapScheduler),
          // Wait until the products of the cart are read. After the move the app needs them to tell which products the
          // new store lacks.
          delayWhen(() => this.carrinhoFacade.loading$.pipe(filter((loading) => !loading))),
        );
      }),
    );
  }

  /**
   * Emits whether products would move to the store `cd` if the customer chose this store. If the cart can't be read,
   * emits true, because it may have products.
   */
  levaCarrinho(cdAtualId: number, cd: CentroDistribuicao | null): Observable<boolean> {
    if (!cd || cd.id === cdAtualId) return of(false);
    const { carrinhoEmOutroCD$, qtdItensConhecida$ } = this.carrinhoFacade;
    // `outro` is a cart with products of a store other than the current one. The current store then has no cart that
    // could move.
    const semOutro$ = carrinhoEmOutroCD$.pipe(
      take(1),
      map((outro) => !outro),
    );
    const temItens$ = semOutro$.pipe(
      switchMap((semOutro) => (semOutro ? qtdItensConhecida$ : of(0))),
      map((qtdItens) => qtdItens > 0),
      catchError(() => semOutro$),
    );
    return this.compraEmProcessoFacade.compraLida$.pipe(
      switchMap((compra) => (compra ? of(true) : temItens$)),
      catchError(() => of(true)),
    );
  }

  aplicar(destino: Destino): void {
    if (this.isSite) this.tipoEntregaFacade.resetTiposEntrega();
    if (destino?.id) {
      this.enderecoFacade.selectEnderecoEntrega(destino.id);
      this.preferenciasService.setEnderecoEntrega(destino);
    } else this.aplicarSemEndereco(destino);
    this.tipoEntregaFacade.setFormaEntrega(destino !== null);
  }

  /**
   * Selects a visitor's address. If a logged-in customer has no selected address, loads the saved addresses, which also
   * selects one of them: a purchase needs an address even for a pick-up.
   */
  private aplicarSemEndereco(doVisitante: Destino): void {
    combineLatest([this.clienteFacade.isLogged$, this.enderecoFacade.enderecoEntrega$])
      .pipe(take(1))
      .subscribe(([isLogged, emVigor]) => {
        if (!isLogged && doVisitante) this.enderecoFacade.setEnderecoCep(doVisitante);
        else if (isLogged && !emVigor) this.enderecoFacade.getEnderecosEntrega();
      });
  }
}
