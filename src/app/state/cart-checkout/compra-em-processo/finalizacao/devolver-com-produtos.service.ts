import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { catchError, combineLatest, map, type Observable, of, switchMap, take, tap, throwError } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { Storage } from '@app/core/environment/tokens';
import { type ApiError } from '@app/core/models/api';
import { type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { IncluirProdutosService } from '@app/state/cart-checkout/carrinho/incluir-produtos.service';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CarrinhoRepetidoService } from '@app/state/cart-checkout/compra-em-processo/carrinho-repetido.service';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import {
  type CompraDoCd,
  CompraEmProcessoActions,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/devolver-compra.service';

const CARRINHO_DA_COMPRA = 'carrinho-da-compra';

/** Turns a purchase into a cart again, with all that was in it. */
@Injectable({ providedIn: 'root' })
export class DevolverComProdutosService {
  private readonly actions$ = inject(Actions);
  private readonly compraApiService = inject(CompraApiService);
  private readonly storage = inject(Storage);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoRepetidoService = inject(CarrinhoRepetidoService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly devolverCompraService = inject(DevolverCompraService);
  private readonly incluirProdutosService = inject(IncluirProdutosService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);

  private readonly carrinhoId$ = inject(Store)
    .select(carrinhoSelectors.getData())
    .pipe(map((carrinho) => carrinho?.carrinho_id));

  /** Only at the press is the cart held for sure the one that becomes the purchase: later it may be another device's. */
  lembrarCarrinho(): Observable<unknown> {
    return this.actions$.pipe(
      ofType(CompraEmProcessoActions.enviarCompra),
      concatLatestFrom(() => this.carrinhoId$),
      // Its answer may never be heard.
      tap(() => this.lembrar(null)),
      switchMap(([, carrinhoId]) =>
        this.actions$.pipe(
          ofType(CompraEmProcessoActions.criarCompraSuccess),
          tap(({ compra }) => this.lembrar(compra.id, carrinhoId)),
        ),
      ),
    );
  }

  /** The purchase may have taken the cart along: then its products are put into a new one first. */
  devolver({ filialId, cdId, compraId }: CompraDoCd): Observable<boolean> {
    return combineLatest([this.carrinhoId$, this.compraProviderFacade.compraGuardada$]).pipe(
      take(1),
      switchMap(([carrinhoAtual, guardada]) => {
        const [comprada, doCarrinho] = JSON.parse(this.storage.getItem(CARRINHO_DA_COMPRA) ?? '[]') as [
          comprada?: number | null,
          carrinhoId?: number,
        ];
        const daCompra = comprada === compraId ? doCarrinho : undefined;
        const repetir = (noCd: number, itens: ItemCarrinho[]) => {
          const naLinha = (id: number) => itens.find((item) => item.produto_id === id && !item.brinde)?.quantidade ?? 0;
          const produtos = guardada?.produtos.filter(({ brinde }) => !brinde) ?? [];
          this.carrinhoRepetidoService.anotar({
            ...{ compraId, filialId, cdId: noCd },
            linhas: Object.fromEntries(
              produtos.map(({ produto_id: id, quantidade }) => [id, [naLinha(id), naLinha(id) + quantidade]]),
            ),
          });
          return this.incluirProdutosService
            .umaVez(
              {
                nome: `compra ${compraId}`,
                pedido$: this.compraApiService.repetirCompra(filialId, noCd, compraId),
                faltam: () => of([]),
              },
              filialId,
              noCd,
              itens,
            )
            .pipe(
              tap(({ carrinho }) => {
                if (!carrinho) return;
                this.lembrar(compraId, carrinho.carrinho_id);
                this.carrinhoFacade.setCarrinho(carrinho);
              }),
            );
        };
        // The purchase turns into its own cart again, notes and all. Or the store has another, of a visitor who has logged in
        // since, or of another device. An earlier try, there too, may have put the products into it already: a cart that
        // isn't known as the purchase's has just as many of each then.
        const repetirNoOutro = (noCd: number): Observable<unknown> =>
          this.relerCarrinhoService.ler(filialId, noCd).pipe(
            switchMap(({ carrinho, itens }) => {
              const isOMesmo = carrinho?.carrinho_id === daCompra;
              const basta = (tem: number, quantidade: number) => (isOMesmo ? tem >= quantidade : tem === quantidade);
              const isNoOutro = ({ produto_id, quantidade }: ProdutoCompra) =>
                itens.some((item) => item.produto_id === produto_id && basta(item.quantidade, quantidade));
              const nadaFalta =
                !itens.length ||
                this.carrinhoRepetidoService.isRepetida(compraId, itens) ||
                guardada?.produtos.every((um) => um.brinde || isNoOutro(um));
              return nadaFalta ? of(null) : repetir(noCd, itens);
            }),
          );
        // Where none is held here, another device may have begun one: what it has in it is none of this purchase's.
        const repetirNoNovo$ = this.relerCarrinhoService
          .ler(filialId, cdId)
          .pipe(switchMap(({ itens }) => repetir(cdId, itens)));
        // Another device may have begun that cart in another store: the products go there.
        const isDaqui = comprada === null || daCompra !== undefined;
        const preparar$ = (carrinhoAtual || isDaqui ? repetirNoOutro(cdId) : repetirNoNovo$).pipe(
          catchError((recusa: ApiError) => {
            const outro = carrinhoEmOutroCd(recusa);
            return outro ? repetirNoOutro(outro.centro_distribuicao_id) : throwError(() => recusa);
          }),
        );
        return this.devolverCompraService.devolver(filialId, compraId, preparar$);
      }),
    );
  }

  /** The cart that has the purchase's products; it is held here only until the app is loaded anew. */
  private lembrar(compraId: number | null, carrinhoId?: number): void {
    this.storage.setItem(CARRINHO_DA_COMPRA, JSON.stringify([compraId, carrinhoId]));
  }
}
