import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { catchError, combineLatest, filter, map, type Observable, of, switchMap, take, tap, throwError } from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { type Carrinho } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { procurarFeita } from '@app/state/base/conferir-escrita';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { ImagensDosItensService } from '@app/state/cart-checkout/carrinho-itens/imagens-dos-itens.service';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';

export interface CarrinhoLido {
  carrinho: Carrinho | null;
  itens: ItemCarrinho[];
}

/** Reads the cart to find out whether the store has made a change whose answer is missing or unclear. */
@Injectable({ providedIn: 'root' })
export class RelerCarrinhoService {
  private readonly store = inject(Store);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly imagens = inject(ImagensDosItensService);

  /**
   * Reads the cart if it is uncertain whether the store has made a change. `responder` then works out from the cart
   * what the store would have answered. If the store hasn't made the change, `responder` returns null, and the change
   * fails.
   */
  seIncerta<Achada>(filialId: number, cdId: number, responder: (lido: CarrinhoLido) => Achada | null) {
    return <Resposta>(pedido$: Observable<Resposta>): Observable<Resposta | Achada> =>
      pedido$.pipe(
        catchError((error: ApiError) =>
          isIncerta(error) ? this.reler(filialId, cdId, responder, error) : throwError(() => error),
        ),
      );
  }

  /** Reads the cart and its lines, without putting them into the state. */
  ler(filialId: number, cdId: number): Observable<CarrinhoLido> {
    return this.carrinhoService.getCarrinho(filialId, cdId, true).pipe(
      switchMap(({ data: carrinho }) =>
        combineLatest([
          carrinho?.quantidade ? this.carrinhoService.getItensCarrinho(filialId, cdId, true) : of({ data: [] }),
          this.bucketsFacade.bucketProduto$,
        ]).pipe(map(([{ data }, bucket]) => ({ carrinho, itens: this.imagens.completar(data, bucket) }))),
      ),
      insistir(),
      take(1),
    );
  }

  atualizar(filialId: number, cdId: number): Observable<CarrinhoLido> {
    return this.ler(filialId, cdId).pipe(
      tap({
        next: ({ carrinho, itens }) => {
          this.store.dispatch(CarrinhoItensActions.getItensCarrinhoSuccess({ itens }));
          this.store.dispatch(CarrinhoActions.getCarrinhoSuccess({ carrinho }));
        },
        error: (error: ApiError) => this.store.dispatch(CarrinhoActions.getCarrinhoFailure({ error })),
      }),
    );
  }

  private reler<Achada>(
    filialId: number,
    cdId: number,
    responder: (lido: CarrinhoLido) => Achada | null,
    error: ApiError,
  ): Observable<Achada> {
    const achada$ = this.atualizar(filialId, cdId).pipe(
      map(responder),
      filter((achada) => achada !== null),
    );
    return procurarFeita(achada$, error);
  }
}
