import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { catchError, concatMap, from, map, type Observable, of, switchMap, take, tap, throwError, toArray } from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { insistir } from '@app/core/api/insistir';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado, type ResultadoInclusaoCarrinho } from '@app/core/models/substituicao';
import { MessageService } from '@app/core/overlays/message.service';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { IncluirProdutosService } from '@app/state/cart-checkout/carrinho/incluir-produtos.service';
import { ItensQueFaltamService } from '@app/state/cart-checkout/carrinho/itens-que-faltam.service';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { type CompraDoCd } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/desistir/devolver-compra.service';

export const NAO_ESTA_ABERTA = 'Esta compra não está mais aberta. Confira o seu carrinho.';

/** The store's cart, in the centre that has it. */
interface CarrinhoNaLoja {
  noCd: number;
  itens: ItemCarrinho[];
}

const linhaDe = (itens: readonly ItemCarrinho[], { produto_id }: ProdutoCompra) =>
  itens.find((um) => um.produto_id === produto_id && !um.brinde);

/** The products of a combo have no lines of their own. */
const isNoCarrinho = (itens: readonly ItemCarrinho[], produto: ProdutoCompra) =>
  Boolean(linhaDe(itens, produto)) ||
  itens.some(({ combo }) => combo?.produtos.some(({ produto_id }) => produto_id === produto.produto_id));

/**
 * Gives a purchase up: it becomes a cart again, with all that was in it.
 *
 * 1. A payment that may still come stops this, or is waited for (`DevolverCompraService`).
 * 2. The products go into the store's cart, if the purchase's own cart isn't known any more (`encher`).
 * 3. The purchase ends.
 * 4. The notes that the cart lacks are written (`completar`).
 * 5. What the cart lacks was sold out meanwhile: it is returned, and the customer is offered something else.
 */
@Injectable({ providedIn: 'root' })
export class DevolverComProdutosService {
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly compraApiService = inject(CompraApiService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly devolverCompraService = inject(DevolverCompraService);
  private readonly incluirProdutosService = inject(IncluirProdutosService);
  private readonly itensQueFaltamService = inject(ItensQueFaltamService);
  private readonly messageService = inject(MessageService);
  private readonly recusaService = inject(RecusaService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly carrinho = inject(Store).selectSignal(carrinhoSelectors.getData());
  /** The purchase whose products `encher` has put into the cart. `carrinhoId`: if the cart was empty before. */
  private copia: { compraId: number; carrinhoId?: number | undefined } | null = null;

  /** Returns the products that were sold out since the purchase was made. */
  devolver(compra: CompraDoCd): Observable<ItemNaoAtualizado[]> {
    return this.compraProviderFacade.compraGuardada$.pipe(
      take(1),
      // The store adds its presents by itself.
      map((guardada) => guardada?.produtos.filter(({ brinde }) => !brinde) ?? []),
      switchMap((produtos) =>
        this.devolverCompraService
          .devolver(compra.filialId, compra.compraId, this.encher(compra, produtos))
          .pipe(
            switchMap((estavaAberta) => (estavaAberta ? this.completar(compra, produtos) : this.pedirQueConfira())),
          ),
      ),
    );
  }

  /**
   * Puts the products into the cart before the purchase ends, unless they are there. Not needed while the id of the
   * purchase's own cart is known (after a reload it isn't): that cart comes back by itself.
   */
  private encher(compra: CompraDoCd, produtos: readonly ProdutoCompra[]): Observable<unknown> {
    return this.ler(compra).pipe(
      switchMap(({ noCd, itens }) => {
        const jaTem = itens.length
          ? produtos.every((um) => linhaDe(itens, um)?.quantidade === um.quantidade)
          : Boolean(this.carrinho()?.carrinho_id);
        if (jaTem || this.copia?.compraId === compra.compraId) return of(null);
        return this.repetir(compra, noCd, itens).pipe(
          tap(({ carrinho }) => {
            this.copia = { compraId: compra.compraId, carrinhoId: itens.length ? undefined : carrinho?.carrinho_id };
          }),
        );
      }),
    );
  }

  private repetir(
    { filialId, compraId }: CompraDoCd,
    noCd: number,
    itens: readonly ItemCarrinho[],
  ): Observable<ResultadoInclusaoCarrinho> {
    const pedido$ = this.compraApiService.repetirCompra(filialId, noCd, compraId, true);
    const envio = { pedido$, faltam: () => of([]) };
    return this.incluirProdutosService.umaVez(envio, filialId, noCd, itens);
  }

  /**
   * To be called for a purchase that is paid after it couldn't be given up: returns the id of the cart that `encher` has
   * filled with the same products. Undefined if that cart has other products too.
   */
  esquecerCopia(compraId: number): number | undefined {
    const { copia } = this;
    if (copia?.compraId !== compraId) return undefined;
    this.copia = null;
    return copia.carrinhoId;
  }

  private completar(compra: CompraDoCd, produtos: readonly ProdutoCompra[]): Observable<ItemNaoAtualizado[]> {
    return this.ler(compra).pipe(
      switchMap(({ noCd, itens }) =>
        this.escreverNotas(compra.filialId, noCd, produtos, itens).pipe(
          switchMap(() => {
            const faltam = produtos.filter((um) => !isNoCarrinho(itens, um));
            return this.itensQueFaltamService.acharDaCompra(of(faltam), []);
          }),
        ),
      ),
      catchError(() => this.pedirQueConfira()),
    );
  }

  /** Products that were put in by `encher` have come without their notes. */
  private escreverNotas(
    filialId: number,
    noCd: number,
    produtos: readonly ProdutoCompra[],
    itens: readonly ItemCarrinho[],
  ): Observable<unknown> {
    const linhas = produtos.flatMap(({ observacao, ...produto }) => {
      const linha = linhaDe(itens, produto);
      return observacao && linha && !linha.observacao ? [{ ...linha, observacao }] : [];
    });
    return from(linhas).pipe(
      concatMap(({ item_id, mercadoria_id, quantidade, tipo = 1, observacao }) =>
        this.carrinhoService
          .setItemCarrinho(filialId, noCd, { item_id, mercadoria_id, quantidade, tipo, observacao }, true)
          .pipe(insistir()),
      ),
      toArray(),
      catchError((recusa: ApiError) => {
        this.recusaService.mostrar(recusa);
        return of(null);
      }),
    );
  }

  /** Another device has given the purchase up, or the cart can't be read: what it lacks isn't known. */
  private pedirQueConfira(): Observable<ItemNaoAtualizado[]> {
    this.messageService.openErrorMessage(NAO_ESTA_ABERTA, 5);
    return of([]);
  }

  /** The customer may have a cart in another centre than the purchase's. */
  private ler({ filialId, cdId }: CompraDoCd): Observable<CarrinhoNaLoja> {
    const noCentro = (noCd: number) =>
      this.relerCarrinhoService.ler(filialId, noCd).pipe(map(({ itens }) => ({ noCd, itens })));
    return noCentro(cdId).pipe(
      catchError((recusa: ApiError) => {
        const outro = carrinhoEmOutroCd(recusa);
        return outro ? noCentro(outro.centro_distribuicao_id) : throwError(() => recusa);
      }),
    );
  }
}
