import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import {
  catchError,
  combineLatest,
  defer,
  EMPTY,
  filter,
  finalize,
  map,
  merge,
  type Observable,
  of,
  switchMap,
  take,
  tap,
  throwError,
  throwIfEmpty,
} from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
import { type Carrinho } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type ResultadoInclusaoCarrinho } from '@app/core/models/substituicao';
import { MessageService } from '@app/core/overlays/message.service';
import { insistir } from '@app/state/base/insistir';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { ImagensDosItensService } from '@app/state/cart-checkout/carrinho-itens/imagens-dos-itens.service';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { conhecer } from '@app/state/cart-checkout/carrinho/conhecer';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';

interface CarrinhoLido {
  carrinho: Carrinho | null;
  itens: ItemCarrinho[];
}

/** How many each line holds, by its id. */
type Quantidades = Readonly<Record<number, number>>;

const quantidades = (itens: readonly ItemCarrinho[]): Quantidades =>
  Object.fromEntries(itens.map(({ item_id, quantidade }) => [item_id, quantidade]));

/** What the store would have answered, if the cart has grown since. */
const incluida = ({ carrinho, itens }: CarrinhoLido, antes: Quantidades) => {
  const itemAtualizado = itens.filter(({ item_id, quantidade }) => quantidade > (antes[item_id] ?? 0));
  return carrinho && itemAtualizado.length ? { data: { carrinho, itemAtualizado, itemNaoAtualizados: [] } } : null;
};

/** A change of the cart without a sure answer may have been carried out: what the store has then is the answer. */
@Injectable({ providedIn: 'root' })
export class ConferenciaService {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly imagens = inject(ImagensDosItensService);
  private readonly messageService = inject(MessageService);
  private inclusoes = 0;

  /** `responder` tells by the cart as it is now what the store would have answered; null when nothing was done. */
  conferir<Achada>(filialId: number, cdId: number, responder: (lido: CarrinhoLido) => Achada | null) {
    return <Resposta>(pedido$: Observable<Resposta>): Observable<Resposta | Achada> =>
      pedido$.pipe(
        catchError((error: ApiError) =>
          isIncerta(error) ? this.reler(filialId, cdId, responder, error) : throwError(() => error),
        ),
      );
  }

  /**
   * For a request that puts many products into the cart, and puts them in again when it is sent twice: if the cart has
   * grown, it was carried out. No other change is on its way meanwhile. `pedido` names the request: one that nobody
   * could tell about is looked for in the cart, before the next press sends it again.
   */
  incluir(
    filialId: number,
    cdId: number,
    pedido$: Observable<ApiResponse<ResultadoInclusaoCarrinho>>,
    pedido = '',
  ): Observable<ApiResponse<ResultadoInclusaoCarrinho>> {
    // What the lines held before a request that may have been carried out: until the cart has been read.
    let porSaber: Quantidades | null = null;
    const enviar = (antes: Quantidades) => {
      porSaber = antes;
      return pedido$.pipe(
        tap({ error: (error: ApiError) => (porSaber = isIncerta(error) ? antes : null) }),
        this.conferir(filialId, cdId, (lido) => {
          porSaber = null;
          return incluida(lido, antes);
        }),
      );
    };
    const procurar = (antes: Quantidades) => {
      porSaber = antes;
      return this.ler(filialId, cdId).pipe(
        tap({ error: (error: ApiError) => this.messageService.openErrorMessage(textoDaFalha(error), 2) }),
        switchMap((lido) => {
          const achada = incluida(lido, antes);
          return achada ? of(achada) : enviar(quantidades(lido.itens));
        }),
      );
    };
    return this.store.select(carrinhoItensSelectors.getEmDuvida()).pipe(
      take(1),
      map((emDuvida) => (pedido && emDuvida?.pedido === pedido ? emDuvida.antes : null)),
      switchMap((emDuvida) =>
        conhecer(
          this.store.select(carrinhoItensSelectors.isCarrinhoLido()),
          () => this.store.dispatch(CarrinhoActions.getAllCarrinho()),
          this.actions$.pipe(ofType(CarrinhoActions.getCarrinhoFailure, CarrinhoItensActions.getItensCarrinhoFailure)),
        ).pipe(
          switchMap(() =>
            this.naVez((antes) =>
              (emDuvida ? procurar(emDuvida) : enviar(antes)).pipe(
                tap({
                  error: () => {
                    if (porSaber) this.store.dispatch(CarrinhoItensActions.ficarEmDuvida({ pedido, antes: porSaber }));
                  },
                }),
              ),
            ),
          ),
        ),
      ),
    );
  }

  /** `enviar` is told how many each line holds then. */
  private naVez<Resposta>(enviar: (antes: Quantidades) => Observable<Resposta>): Observable<Resposta> {
    const inclusao = `inclusão ${(this.inclusoes += 1)}`;
    const pedir$ = defer(() => {
      this.store.dispatch(CarrinhoItensActions.pedirVez({ inclusao }));
      return EMPTY;
    });
    return merge(this.actions$.pipe(ofType(CarrinhoItensActions.darVez)), pedir$).pipe(
      filter((vez) => vez.inclusao === inclusao),
      take(1),
      concatLatestFrom(() => this.store.select(carrinhoItensSelectors.getCarrinhoArray())),
      switchMap(([, itens]) => enviar(quantidades(itens))),
      finalize(() => this.store.dispatch(CarrinhoItensActions.devolverVez({ inclusao }))),
    );
  }

  private reler<Achada>(
    filialId: number,
    cdId: number,
    responder: (lido: CarrinhoLido) => Achada | null,
    error: ApiError,
  ): Observable<Achada> {
    return this.ler(filialId, cdId).pipe(
      tap({
        next: ({ carrinho, itens }) => {
          this.store.dispatch(CarrinhoItensActions.getItensCarrinhoSuccess({ itens }));
          this.store.dispatch(CarrinhoActions.getCarrinhoSuccess({ carrinho }));
        },
        error: (semLeitura: ApiError) => this.store.dispatch(CarrinhoActions.getCarrinhoFailure({ error: semLeitura })),
      }),
      map(responder),
      filter((achada) => achada !== null),
      throwIfEmpty(),
      catchError(() => {
        this.messageService.openErrorMessage(textoDaFalha(error), 2);
        return throwError(() => error);
      }),
    );
  }

  /** Lines only where there are some. */
  private ler(filialId: number, cdId: number): Observable<CarrinhoLido> {
    return this.carrinhoService.getCarrinho(filialId, cdId, 'conferirCarrinho').pipe(
      switchMap(({ data: carrinho }) =>
        combineLatest([
          carrinho?.quantidade
            ? this.carrinhoService.getItensCarrinho(filialId, cdId, 'conferirCarrinho')
            : of({ data: [] }),
          this.bucketsFacade.bucketProduto$,
        ]).pipe(map(([{ data }, bucket]) => ({ carrinho, itens: this.imagens.completar(data, bucket) }))),
      ),
      insistir(),
      take(1),
    );
  }
}
