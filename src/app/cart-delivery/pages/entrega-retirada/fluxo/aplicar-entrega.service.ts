import { inject, Injectable, signal } from '@angular/core';
import {
  catchError,
  combineLatest,
  defer,
  EMPTY,
  filter,
  map,
  merge,
  type Observable,
  of,
  switchMap,
  take,
} from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { type CompraDevolvida } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DevolverComProdutosService } from '@app/state/cart-checkout/compra-em-processo/finalizacao/devolver-com-produtos.service';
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
  private readonly devolverComProdutosService = inject(DevolverComProdutosService);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly preferenciasService = inject(PreferenciasService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly isSite = inject(LayoutUtilsService).isSite();

  /** The cart is on its way to another store, and purchases will go there. */
  readonly movendo = signal<{ destino: Destino } | null>(null);

  /** The choice counts once the cart has moved; a refusal leaves all as it was. */
  mover(cdAtualId: number, cd: CentroDistribuicao, destino: Destino, depois: (movido: boolean) => void): void {
    const pedido = { ...cd }; // by which the answer is known as this one's
    this.movendo.set({ destino });
    const movido$ = merge(
      this.cdFacade.migrarCDResponseSuccess$.pipe(
        filter((resposta) => resposta.cd === pedido),
        map(() => true),
      ),
      this.cdFacade.migrarCDResponseFailure$.pipe(map(() => false)),
      defer(() => {
        this.cdFacade.migrarCentroDistribuicao(cdAtualId, pedido);
        return EMPTY;
      }),
    ).pipe(take(1));
    this.devolverCompra()
      .pipe(switchMap((devolvida) => movido$.pipe(map((movido) => ({ devolvida, movido })))))
      .subscribe(({ devolvida, movido }) => {
        this.movendo.set(null);
        if (movido) this.aplicar(destino);
        depois(movido);
        if (devolvida?.faltam.length) this.compraEmProcessoFacade.compraDevolvida(devolvida);
      });
  }

  /** The cart that moves has all that was in an open purchase. Where that fails, so does the move, and says why. */
  private devolverCompra(): Observable<CompraDevolvida | null> {
    return combineLatest([this.compraProviderFacade.compraGuardada$, this.compraProviderFacade.lugar$]).pipe(
      take(1),
      switchMap(([compra, lugar]) => {
        if (!compra) return of(null);
        const desta = { compraId: compra.id, ...lugar };
        return this.devolverComProdutosService
          .devolver(desta)
          .pipe(map((faltam) => ({ ...desta, faltam: faltam ?? [] })));
      }),
      catchError(() => of(null)),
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
