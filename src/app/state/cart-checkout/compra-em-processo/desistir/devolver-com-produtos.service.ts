import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { pick } from 'es-toolkit';
import {
  catchError,
  concatMap,
  EMPTY,
  filter,
  from,
  map,
  type Observable,
  of,
  switchMap,
  take,
  tap,
  throwError,
  toArray,
} from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { insistir } from '@app/core/api/insistir';
import { Storage } from '@app/core/environment/tokens';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado, type ResultadoInclusaoCarrinho } from '@app/core/models/substituicao';
import { MessageService } from '@app/core/overlays/message.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { IncluirProdutosService } from '@app/state/cart-checkout/carrinho/incluir-produtos.service';
import { ItensQueFaltamService } from '@app/state/cart-checkout/carrinho/itens-que-faltam.service';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { type CompraDoCd } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/desistir/devolver-compra.service';

export const NAO_ESTA_ABERTA = 'Esta compra não está mais aberta. Confira o seu carrinho.';

/** The cart as the store has it. `noCd`: the centre that the cart is in. */
interface CarrinhoNaLoja {
  noCd: number;
  itens: ItemCarrinho[];
}

const linhaDe = (itens: readonly ItemCarrinho[], { produto_id }: Pick<ProdutoCompra, 'produto_id'>) =>
  itens.find((um) => um.produto_id === produto_id && !um.brinde);

/** The sum of all units, without the store's presents. */
const unidades = (linhas: readonly { quantidade: number; brinde?: unknown }[]) =>
  linhas.reduce((soma, { quantidade, brinde }) => (brinde ? soma : soma + quantidade), 0);

/** A combo has a note for each of its products. */
const temNota = (linha: Parameters<typeof notaDe>[0]) => Object.values(notaDe(linha)).some(Boolean);

const COPIA = 'copia-da-compra';

/** A purchase whose products were put into the cart before it ended. Stored: a reload must not put them in twice. */
interface Copia extends CompraDoCd {
  /** Units in the cart before: once it has more, the products are there. */
  antes: number;
  produtos: Pick<ProdutoCompra, 'produto_id' | 'quantidade'>[];
}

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
 * 5. What the cart lacks now is sold out: `devolver` emits those products, and the customer is offered others.
 */
@Injectable({ providedIn: 'root' })
export class DevolverComProdutosService {
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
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
  private readonly storage = inject(Storage);

  /** Returns the products that were sold out since the purchase was made. */
  devolver(compra: CompraDoCd): Observable<ItemNaoAtualizado[]> {
    return this.compraProviderFacade.compraGuardada$.pipe(
      take(1),
      // Without the presents: the store adds them by itself.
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
        const copia = this.copiaDe(compra.compraId);
        if (jaTem || (copia && unidades(itens) > copia.antes)) return of(null);
        const anotada: Copia = {
          ...compra,
          antes: unidades(itens),
          produtos: produtos.map((um) => pick(um, ['produto_id', 'quantidade'])),
        };
        this.storage.setItem(COPIA, JSON.stringify(anotada));
        return this.repetir(compra, noCd, itens).pipe(
          switchMap(({ itemAtualizado }) => this.escreverNotas(compra.filialId, noCd, produtos, itemAtualizado)),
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
   * To be called for a purchase that is paid after it couldn't be given up: takes the products that `encher` has put into
   * the cart out again. What the cart had before stays.
   */
  retirarCopia(compraId: number): Observable<unknown> {
    const copia = this.copiaDe(compraId);
    this.storage.removeItem(COPIA);
    if (!copia) return EMPTY;
    return this.relerCarrinhoService.atualizar(copia.filialId, copia.cdId).pipe(
      filter(({ itens }) => unidades(itens) > copia.antes),
      tap(({ itens }) => {
        for (const um of copia.produtos) {
          const linha = linhaDe(itens, um);
          if (!linha) continue;
          const { item_id, mercadoria_id, tipo = 1 } = linha;
          const quantidade = Math.max(linha.quantidade - um.quantidade, 0);
          this.carrinhoItensFacade.setItemCarrinho(
            { item_id, mercadoria_id, tipo, quantidade, observacao: notaDe(linha) },
            false,
          );
        }
      }),
      catchError(() => EMPTY),
    );
  }

  private copiaDe(compraId: number): Copia | null {
    const copia = JSON.parse(this.storage.getItem(COPIA) ?? 'null') as Copia | null;
    return copia?.compraId === compraId ? copia : null;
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

  /** Writes the customer's notes into the cart's lines: `encher` puts the products in without them. */
  private escreverNotas(
    filialId: number,
    noCd: number,
    produtos: readonly ProdutoCompra[],
    itens: readonly ItemCarrinho[],
  ): Observable<unknown> {
    const linhas = produtos.flatMap((produto) => {
      const linha = linhaDe(itens, produto);
      return linha && temNota(produto) && !temNota(linha) ? [{ ...linha, observacao: notaDe(produto) }] : [];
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

  /** Asks the customer to check the cart: another device has given the purchase up, or the cart can't be read. */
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
