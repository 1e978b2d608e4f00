import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import {
  catchError,
  exhaustMap,
  filter,
  map,
  merge,
  type Observable,
  of,
  startWith,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { refuseWithout } from '@app/core/api/refuse-without';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { Storage } from '@app/core/environment/tokens';
import { RecusaService } from '@app/core/http/recusa.service';
import { SessaoService } from '@app/core/http/sessao.service';
import { type ApiError } from '@app/core/models/api';
import { type Carrinho } from '@app/core/models/carrinho';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { linhasDepois } from '@app/state/cart-checkout/carrinho-itens/linhas-depois';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { semCarrinho } from '@app/state/cart-checkout/carrinho/carrinho.reducer';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { ManterCarrinhoService } from '@app/state/cart-checkout/carrinho/manter-carrinho.service';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CodigoDaCarteiraService } from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira.service';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { CODIGO_ABERTO } from '@app/state/cart-checkout/compra-em-processo/desistir/devolver-compra.service';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';

/**
 * Storage key of the visitor's session id. The id is saved while the customer may still have to choose between two
 * carts, so that a reload doesn't skip the choice.
 */
const ESCOLHA_ABERTA = 'escolha-aberta';

/**
 * Handles the two carts that a customer may have after a login: the cart that was filled before the login (the
 * visitor's cart), and the customer's own cart.
 */
@Injectable()
export class CarrinhoDoVisitanteEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly manterCarrinhoService = inject(ManterCarrinhoService);
  private readonly codigoDaCarteiraService = inject(CodigoDaCarteiraService);
  private readonly compraApiService = inject(CompraApiService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly cdFacade = inject(CdFacade);
  private readonly loadingFacade = inject(LoadingFacade);
  private readonly messageService = inject(MessageService);
  private readonly recusaService = inject(RecusaService);
  private readonly sessaoService = inject(SessaoService);
  private readonly storage = inject(Storage);
  private readonly comparacao = this.store.selectSignal(carrinhoSelectors.getComparacao);
  private readonly anonimo = this.store.selectSignal(carrinhoSelectors.getAnonimo);
  private readonly compra = this.store.selectSignal(compraEmProcessoSelectors.getCompraEmProcesso);

  anotarEscolha$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(...LOGINS, CarrinhoActions.getCarrinhoAnonimoSuccess),
        tap(() => {
          if (this.comparacao() === 'feita') this.storage.removeItem(ESCOLHA_ABERTA);
          else this.storage.setItem(ESCOLHA_ABERTA, this.sessaoService.getSessaoId());
        }),
      ),
    { dispatch: false },
  );

  /** Compares the visitor's cart with the customer's own cart. */
  comparar$ = createEffect(() =>
    merge(
      // After a login: compare the carts once the customer's data are read.
      this.actions$.pipe(
        ofType(ClienteActions.getClienteSuccess),
        filter(() => this.comparacao() === 'aberta'),
      ),
      // If the comparison was put off: compare the carts when the app reads the cart again. Wait while a purchase is
      // open: the store cancels that purchase if the customer keeps the visitor's cart.
      this.actions$.pipe(
        ofType(CarrinhoActions.getAllCarrinho),
        filter(() => this.comparacao() === 'adiada' && !this.compra()),
      ),
      // After a reload: compare the carts if the saved session id shows that the customer may still have to choose a
      // cart. `comparacao` doesn't show that, because it is back at its initial value 'feita'.
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.getCompraEmProcessoEmpty),
        filter(() => this.comparacao() === 'feita'),
        filter(() => this.storage.getItem(ESCOLHA_ABERTA) === this.sessaoService.getSessaoId()),
      ),
    ).pipe(
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      switchMap(([, [filial, cd]]) => this.comparar(filial.id, cd)),
    ),
  );

  /** Reads the customer's own cart if there is no visitor's cart, or if the comparison of the two carts is put off. */
  lerCarrinhoProprio$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        ClienteActions.getClienteSuccess,
        ClienteActions.getClienteFailure,
        CarrinhoActions.getCarrinhoAnonimoSuccess,
        CarrinhoActions.adiarEscolha,
      ),
      filter(() => this.comparacao() !== 'aberta'),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  /**
   * Reads the customer's own cart after the comparison of the carts, or the choice between them, has failed. Doesn't
   * dispatch `getAllCarrinho`, which would start the comparison again right away.
   */
  lerDepoisDeFalha$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CarrinhoActions.situacaoCarrinhoSessaoClienteFailure,
        CarrinhoActions.manterCarrinhoAnonimoFailure,
        CarrinhoActions.manterCarrinhoClienteFailure,
      ),
      switchMap(() => [CarrinhoActions.getCarrinho({ enviaGa4: false }), CarrinhoItensActions.getItensCarrinho()]),
    ),
  );

  /**
   * Asks the customer which cart to keep. If a purchase is open, first asks whether to keep that purchase: the store
   * cancels it if the customer keeps the visitor's cart.
   */
  situacaoCarrinhoSessaoCliente$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.situacaoCarrinhoSessaoClienteSuccess),
        tap(({ situacao, isLojaAutonoma }) => {
          const { possui_carrinho_cliente, pedido_em_processo } = situacao;
          const bebidaRemovida = situacao.bebida_alcoolica_menor_idade_removida;
          const escolherCarrinho = () => {
            if (possui_carrinho_cliente && !isLojaAutonoma)
              return pedido_em_processo
                ? this.store.dispatch(CarrinhoActions.cancelarCompra({ bebidaRemovida }))
                : this.manterCarrinhoService.openDialogManterCarrinho(bebidaRemovida);
            this.carrinhoFacade.manterCarrinhoAnonimo();
            if (bebidaRemovida) this.manterCarrinhoService.openDialogProdutos18MaisRemovidos();
          };
          if (pedido_em_processo) this.manterCarrinhoService.openDialogManterCompraEmProcesso(escolherCarrinho);
          else escolherCarrinho();
        }),
      ),
    { dispatch: false },
  );

  /**
   * Cancels the open purchase, and then asks which cart to keep. The store itself would cancel the purchase only if the
   * customer kept the visitor's cart. If the purchase can still be paid, or the store doesn't answer, puts off the
   * choice between the carts.
   */
  cancelarCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.cancelarCompra),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      exhaustMap(([{ bebidaRemovida }, [filial]]) =>
        this.recusarSeAindaPodeSerPaga(filial.id).pipe(
          switchMap((compra) => (compra ? this.cancelar(filial.id, compra.id) : of(null))),
          this.loadingFacade.ateResponder('Cancelando a compra em processo'),
          tap(() => this.manterCarrinhoService.openDialogManterCarrinho(bebidaRemovida)),
          mapResponse({
            next: () => CompraEmProcessoActions.getCompraEmProcesso(),
            error: (error: ApiError) => CarrinhoActions.manterCarrinhoAnonimoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  manterCarrinhoCliente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.manterCarrinhoCliente),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      exhaustMap(([, [filial]]) =>
        this.carrinhoService.manterCarrinhoCliente(filial.id).pipe(
          mapResponse({
            next: ({ data }) => CarrinhoActions.manterCarrinhoClienteSuccess({ cd: data.cd }),
            error: (error: ApiError) => CarrinhoActions.manterCarrinhoClienteFailure({ error }),
          }),
        ),
      ),
    ),
  );

  manterCarrinhoAnonimoFailure$ = mostrarRecusa(CarrinhoActions.manterCarrinhoAnonimoFailure);
  manterCarrinhoClienteFailure$ = mostrarRecusa(CarrinhoActions.manterCarrinhoClienteFailure);

  setCdSelecionadoComCdCarrinhoMantido$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.manterCarrinhoClienteSuccess),
      tap(({ cd }) => this.cdFacade.setCentroDistribuicaoSelecionado(cd)),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  manterCarrinhoAnonimo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.manterCarrinhoAnonimo),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      exhaustMap(([, [filial, cd]]) => {
        // If the customer has already chosen a cart in another browser tab, don't keep the visitor's cart: keeping it
        // could cancel a purchase made in the other tab.
        if (this.sessaoService.endedElsewhere())
          return of(CarrinhoActions.getCarrinhoAnonimoSuccess({ carrinho: null }));
        const itens = this.anonimo()?.itens ?? [];
        return this.recusarSeAindaPodeSerPaga(filial.id).pipe(
          switchMap(() =>
            this.carrinhoService
              .manterCarrinhoSessao(filial.id, cd.id)
              .pipe(
                this.relerCarrinhoService.seIncerta(filial.id, cd.id, (lido) =>
                  lido.itens.length === itens.length && linhasDepois(itens, lido.itens)
                    ? { data: { pedido_cancelado: null } }
                    : null,
                ),
              ),
          ),
          mapResponse({
            next: ({ data }) =>
              CarrinhoActions.manterCarrinhoAnonimoSuccess({ pedidoCancelado: data?.pedido_cancelado }),
            error: (error: ApiError) => CarrinhoActions.manterCarrinhoAnonimoFailure({ error }),
          }),
        );
      }),
    ),
  );

  exibeCompraCancelada$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.manterCarrinhoAnonimoSuccess),
      tap(({ pedidoCancelado }) => pedidoCancelado && this.dizerQueCancelou(pedidoCancelado)),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  private comparar(filialId: number, cd: CentroDistribuicao): Observable<Action> {
    const situacao$ = this.carrinhoService.situacaoCarrinhoSessaoCliente(filialId, cd.id).pipe(
      refuseWithout(({ data }) => data),
      map(({ data: situacao }) =>
        CarrinhoActions.situacaoCarrinhoSessaoClienteSuccess({ situacao, isLojaAutonoma: cd.loja_autonoma }),
      ),
    );
    return this.lerAnonimo(filialId, cd.id).pipe(
      switchMap((carrinho): Observable<Action> => {
        const lido = CarrinhoActions.getCarrinhoAnonimoSuccess({ carrinho });
        return carrinho?.quantidade ? situacao$.pipe(startWith(lido)) : of(lido);
      }),
      mapLeitura({
        next: (action) => action,
        error: (error: ApiError) => CarrinhoActions.situacaoCarrinhoSessaoClienteFailure({ error }),
      }),
    );
  }

  /**
   * Returns the visitor's cart. Requests it from the store if the customer logged in before the app had read that cart.
   */
  private lerAnonimo(filialId: number, cdId: number): Observable<Carrinho | null> {
    const conhecido = this.anonimo();
    if (conhecido) return of(conhecido);
    return this.carrinhoService.getCarrinhoAnonimo(filialId, cdId).pipe(
      map(({ data }) => data),
      catchError((error: ApiError) => {
        const outro = carrinhoEmOutroCd(error);
        if (!outro) return throwError(() => error);
        // The request was refused because the visitor's cart is in another store. The refusal contains the lines of
        // that cart, but no totals: add up the quantities here.
        const { carrinho_id, itens } = outro;
        return of({ ...semCarrinho, carrinho_id, quantidade: sumBy(itens, ({ quantidade }) => quantidade), itens });
      }),
    );
  }

  /** Also emits if the store refuses to cancel the purchase: the customer must still be able to choose a cart. */
  private cancelar(filialId: number, compraId: number): Observable<unknown> {
    const feito$ = this.conferirCompraService
      .desfecho(filialId, compraId)
      .pipe(filter(({ fim }) => fim === 'carrinho'));
    return this.compraApiService.cancelarCompra(filialId, compraId, '').pipe(
      conferirEscrita<unknown>(feito$),
      tap(() => this.dizerQueCancelou(compraId)),
      catchError((error: ApiError) => {
        if (isIncerta(error)) return throwError(() => error);
        this.recusaService.mostrar(error);
        return of(null);
      }),
    );
  }

  private dizerQueCancelou(compraId: number): void {
    const texto = `A compra em processo Nº ${compraId} foi cancelada.
            Você pode realizá-la novamente acessando o histórico de compras.`;
    this.messageService.openSuccessMessage(texto, 1.5);
  }

  /**
   * Emits the open purchase, or null if none is open. Fails if the customer can still pay that purchase with a digital
   * wallet's payment code: it must not be cancelled, nor the visitor's cart be kept, which would cancel it.
   */
  private recusarSeAindaPodeSerPaga(filialId: number): Observable<CompraEmProcesso | null> {
    return this.conferirCompraService.lerAberta(filialId, false).pipe(
      switchMap((compra) =>
        compra ? this.codigoDaCarteiraService.conferirAntesDeEncerrar(filialId, compra.id) : of(null),
      ),
      switchMap((desfecho) => {
        if (!desfecho?.codigoAberto) return of(desfecho?.fim === 'nenhum' ? desfecho.aberta : null);
        this.compraEmProcessoService.askFinalizarCompraEmProcesso();
        return throwError((): ApiError => ({ ...CODIGO_ABERTO, jaAvisada: true }));
      }),
    );
  }
}
