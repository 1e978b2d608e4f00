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
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { PreferenciasService } from '@app/state/catalogue-customer/preferencias/preferencias.service';

/** Null: the purchase is picked up. */
type Destino = Endereco | null;

/** Puts a choice in force. Whoever has left the page by then still gets the address that goes with the new store. */
@Injectable()
export class AplicarEntregaService {
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly preferenciasService = inject(PreferenciasService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly isSite = inject(LayoutUtilsService).isSite();

  /** The cart is on its way to another store, and purchases will go there. */
  readonly movendo = signal<{ destino: Destino } | null>(null);

  /** The choice counts once the cart has moved; a refusal leaves all as it was. */
  mover(cdAtualId: number, cd: CentroDistribuicao, destino: Destino, depois: (movido: boolean) => void): void {
    this.movendo.set({ destino });
    this.devolverCompra()
      .pipe(switchMap((livre) => (livre ? this.cdFacade.moverPara(cdAtualId, cd) : of(false))))
      .subscribe((movido) => {
        this.movendo.set(null);
        if (movido) this.aplicar(destino);
        depois(movido);
      });
  }

  /** The cart that moves has all that was in an open purchase. False where that can't be given up. */
  private devolverCompra(): Observable<boolean> {
    return this.compraProviderFacade.compraGuardada$.pipe(
      take(1),
      switchMap((compra) => {
        if (!compra) return of(true);
        const { id, filial_id, centro_distribuicao_id } = compra;
        return this.compraEmProcessoFacade.devolvida$.pipe(
          pedindo(() =>
            this.compraEmProcessoFacade.recriarCarrinhoContinuarComprando(id, filial_id, centro_distribuicao_id, true),
          ),
          take(1),
          observeOn(asapScheduler),
          // The move compares its lines with those of before.
          delayWhen(() => this.carrinhoFacade.loading$.pipe(filter((loading) => !loading))),
        );
      }),
    );
  }

  /** Whether goods move along, as far as is known: a cart that can't be read may have some. */
  levaCarrinho(cdAtualId: number, cd: CentroDistribuicao | null): Observable<boolean> {
    if (!cd || cd.id === cdAtualId) return of(false);
    const { carrinhoEmOutroCD$, qtdItensConhecida$ } = this.carrinhoFacade;
    // One in another store isn't the one that moves.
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

  /** A visitor's CEP, unless the visitor has logged in by now; or a pick-up, which needs an address of the customer's too. */
  private aplicarSemEndereco(doVisitante: Destino): void {
    combineLatest([this.clienteFacade.isLogged$, this.enderecoFacade.enderecoEntrega$])
      .pipe(take(1))
      .subscribe(([isLogged, emVigor]) => {
        if (!isLogged && doVisitante) this.enderecoFacade.setEnderecoCep(doVisitante);
        else if (isLogged && !emVigor) this.enderecoFacade.getEnderecosEntrega();
      });
  }
}
