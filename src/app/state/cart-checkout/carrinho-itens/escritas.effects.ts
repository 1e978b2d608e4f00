import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { round } from 'es-toolkit';
import {
  catchError,
  combineLatest,
  defer,
  EMPTY,
  map,
  mergeMap,
  type Observable,
  of,
  startWith,
  switchMap,
  take,
  tap,
  throwError,
} from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { type ApiError } from '@app/core/models/api';
import { type AtualizacaoVariosItens, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';
import { MessageService } from '@app/core/overlays/message.service';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { ImagensDosItensService } from '@app/state/cart-checkout/carrinho-itens/imagens-dos-itens.service';
import { linhasDepois } from '@app/state/cart-checkout/carrinho-itens/linhas-depois';
import { chaveDe, linhaDe, type MudancaPendente } from '@app/state/cart-checkout/carrinho-itens/mudanca-pendente';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { PortaoDoCarrinhoService } from '@app/state/cart-checkout/selecao-cd/portao-do-carrinho.service';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { SessaoFacade } from '@app/state/catalogue-customer/sessao/sessao.facade';

/** Fails if the store's answer lists none of the products that were to be added: the store hasn't added them. */
const recusarSemNenhum =
  (pedidos: AtualizacaoVariosItens[]) =>
  (itens: ItemCarrinho[]): Observable<ItemCarrinho[]> =>
    itens.some(({ mercadoria_id }) => pedidos.some((pedido) => pedido.mercadoria_id === mercadoria_id))
      ? of(itens)
      : throwError((): ApiError => ({ status: 200, error: { error: 'Não foi possível adicionar ao carrinho.' } }));

/**
 * Sends the customer's changes of the cart to the store. If it is uncertain whether the store has made a change, reads
 * the cart to find out.
 */
@Injectable()
export class EscritasEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly fila = inject(FilaDoCarrinhoService);
  private readonly portao = inject(PortaoDoCarrinhoService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly cdFacade = inject(CdFacade);
  private readonly sessaoFacade = inject(SessaoFacade);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly imagens = inject(ImagensDosItensService);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly messageService = inject(MessageService);
  private readonly freshStartService = inject(FreshStartService);
  private readonly mudancas = this.store.selectSignal(carrinhoItensSelectors.getMudancas);
  private readonly linhas = this.store.selectSignal(carrinhoItensSelectors.getLinhasDaLoja);
  private readonly esvaziando = this.store.selectSignal(carrinhoItensSelectors.isEsvaziando);

  setItemCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setItemCarrinho),
      mergeMap((pedido) =>
        this.portao
          .passar(
            pedido,
            defer(() => {
              // Send the newest change of this product, which may come from a later press than `pedido`. Send nothing
              // if that change was sent already, or if the customer has emptied the cart.
              const mudanca = this.mudancas()[chaveDe(pedido.payload)];
              return mudanca ? this.enviar(mudanca) : EMPTY;
            }),
          )
          .pipe(
            catchError((error: ApiError) =>
              of(CarrinhoItensActions.setItemCarrinhoFailure({ error, payload: pedido.payload })),
            ),
          ),
      ),
    ),
  );

  setListaItensCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setListaItensCarrinho),
      mergeMap((pedido) =>
        this.portao.passar(pedido, this.enviarVarios(pedido.payload)).pipe(
          mapResponse({
            next: (itens) => CarrinhoItensActions.setListaItensCarrinhoSuccess({ itens }),
            error: (error: ApiError) =>
              CarrinhoItensActions.setListaItensCarrinhoFailure({ error, payload: pedido.payload }),
          }),
        ),
      ),
    ),
  );

  removeCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.removeCarrinho),
      mergeMap(({ carrinhoId }) =>
        this.fila.naVez(
          this.naLoja((filialId, cdId) =>
            this.carrinhoService.removeCarrinho(carrinhoId).pipe(
              this.relerCarrinhoService.seIncerta(filialId, cdId, ({ carrinho }) =>
                carrinho?.carrinho_id === carrinhoId ? null : { data: null },
              ),
              mapResponse({
                next: () => CarrinhoActions.removeCarrinhoSuccess(),
                error: (error: ApiError) => CarrinhoActions.removeCarrinhoFailure({ error }),
              }),
            ),
          ),
        ),
      ),
    ),
  );

  setItemCarrinhoFailure$ = mostrarRecusa(CarrinhoItensActions.setItemCarrinhoFailure);
  setListaItensCarrinhoFailure$ = mostrarRecusa(CarrinhoItensActions.setListaItensCarrinhoFailure);

  /** Makes the browser ask before a reload while the cart is being changed: the change could be lost. */
  perguntarNaSaida$ = createEffect(
    () =>
      combineLatest([this.fila.vazia$, this.store.select(compraEmProcessoSelectors.isDevolvendo)]).pipe(
        tap(([vazia, devolvendo]) => this.freshStartService.setSaving(!vazia || devolvendo)),
      ),
    { dispatch: false },
  );

  private enviar(mudanca: MudancaPendente): Observable<Action> {
    const { payload } = mudanca;
    const linha = linhaDe(
      this.linhas().filter(({ quantidade }) => quantidade > 0),
      payload,
    );
    const semLinha$ = of<ItemCarrinho[]>([]);
    const enviado$ = payload.quantidade ? this.atualizar(mudanca, linha) : linha ? this.remover(linha) : semLinha$;
    return enviado$.pipe(
      mapResponse({
        next: (itens) => CarrinhoItensActions.setItemCarrinhoSuccess({ itens, payload }),
        error: (error: ApiError) => CarrinhoItensActions.setItemCarrinhoFailure({ error, payload }),
      }),
      startWith(CarrinhoItensActions.enviarItemCarrinho({ payload })),
    );
  }

  private atualizar(
    { payload, exibirMensagemAdicionado }: MudancaPendente,
    linha: ItemCarrinho | undefined,
  ): Observable<ItemCarrinho[]> {
    const pedido = { ...payload, item_id: linha?.item_id };
    return this.naLoja((filialId, cdId, bucket) =>
      this.carrinhoService.setItemCarrinho(filialId, cdId, pedido).pipe(
        // `completar` throws if the store's answer has no list of lines. Call it first, so that no success message is
        // shown in that case.
        map((itens) => this.imagens.completar(itens, bucket)),
        switchMap((itens) => (exibirMensagemAdicionado ? recusarSemNenhum([payload])(itens) : of(itens))),
        this.relerCarrinhoService.seIncerta(filialId, cdId, ({ itens }) => linhasDepois([payload], itens)),
        tap((itens) => {
          if (exibirMensagemAdicionado) this.avisar('Item adicionado ao carrinho!');
          this.relatarDiferenca(linha, linhaDe(itens, payload));
        }),
      ),
    );
  }

  /** Reports to the analytics by how much the quantity has changed, and nothing for a new note. */
  private relatarDiferenca(antes: ItemCarrinho | undefined, depois: ItemCarrinho | undefined): void {
    if (!depois) return;
    const quantidade = round(depois.quantidade - (antes?.quantidade ?? 0), 3);
    if (quantidade > 0) this.analyticsFacade.addToCarrinho({ ...depois, quantidade });
    if (quantidade < 0) this.analyticsFacade.removerDoCarrinho([{ ...depois, quantidade: -quantidade }]);
  }

  /** Removes a line from the cart. Emits the other lines that the store has changed as a result. */
  private remover(linha: ItemCarrinho): Observable<ItemCarrinho[]> {
    return this.naLoja((filialId, cdId, bucket) =>
      this.carrinhoService.removeItemCarrinho(filialId, cdId, linha.item_id).pipe(
        map(({ data }) => this.imagens.completar(data.itens_atualizados, bucket)),
        this.relerCarrinhoService.seIncerta(filialId, cdId, ({ itens }) =>
          itens.some(({ item_id }) => item_id === linha.item_id) ? null : [],
        ),
        tap(() => this.analyticsFacade.removerDoCarrinho([linha])),
      ),
    );
  }

  private enviarVarios(payload: AtualizacaoVariosItens[]): Observable<ItemCarrinho[]> {
    return this.naLoja((filialId, cdId, bucket) =>
      this.carrinhoService.setListaItensCarrinho(filialId, cdId, payload).pipe(
        map(({ itemAtualizado }) => this.imagens.completar(itemAtualizado, bucket)),
        switchMap(recusarSemNenhum(payload)),
        this.relerCarrinhoService.seIncerta(filialId, cdId, ({ itens }) => linhasDepois(payload, itens)),
        tap(() => this.avisar('Itens adicionados ao carrinho!')),
      ),
    );
  }

  /**
   * Shows a success message about added products. Shows none while the cart is being emptied, because the added
   * products are removed, too.
   */
  private avisar(texto: string): void {
    if (!this.esvaziando()) this.messageService.openSuccessMessage(texto, 1.5);
  }

  /**
   * Calls `enviar` with the selected store. If a visitor has no session yet, first waits for a new session, because a
   * visitor's cart belongs to a session.
   */
  private naLoja<Resposta>(
    enviar: (filialId: number, cdId: number, bucket: string | undefined) => Observable<Resposta>,
  ): Observable<Resposta> {
    return combineLatest([
      this.cdFacade.filialECdSelecionado$,
      this.bucketsFacade.bucketProduto$,
      this.sessaoFacade.pronta$,
    ]).pipe(
      take(1),
      switchMap(([[filial, cd], bucket]) => enviar(filial.id, cd.id, bucket)),
    );
  }
}
