import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { filter, map, merge, of, pairwise, switchMap, takeUntil, tap } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { compraPodeTerMudado$, mudaCompra } from '@app/core/http/outras-abas';
import { answeredLate$ } from '@app/core/http/writes-go-on.interceptor';
import { type ApiError } from '@app/core/models/api';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class LerCompraEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly compraApiService = inject(CompraApiService);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly compraId = this.store.selectSignal(compraEmProcessoSelectors.getCompraEmProcessoId);
  private readonly criando = this.store.selectSignal(compraEmProcessoSelectors.isCriando);

  getCompraEmProcesso$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CompraEmProcessoActions.getCompraEmProcesso,
        CarrinhoActions.manterCarrinhoClienteSuccess,
        CarrinhoActions.manterCarrinhoAnonimoSuccess,
        CarrinhoActions.manterCarrinhoAnonimoFailure,
        ClienteActions.getClienteSuccess,
      ),
      attachLatestOnce(this.filialFacade.filial$, this.clienteFacade.isLogged$),
      switchMap(([pedido, filial, isLogged]) => {
        if (!isLogged) return of(CompraEmProcessoActions.getCompraEmProcessoEmpty());
        const calada = 'calada' in pedido && pedido.calada;
        return this.conferirCompraService.lerAberta(filial.id, calada).pipe(
          tap((compra) => {
            if (compra && calada) this.perguntarSeSurgiu();
          }),
          mapLeitura({
            next: (compra) =>
              compra
                ? CompraEmProcessoActions.getCompraEmProcessoSuccess({ compra })
                : CompraEmProcessoActions.getCompraEmProcessoEmpty(),
            error: (error: ApiError) => CompraEmProcessoActions.getCompraEmProcessoFailure({ error }),
          }),
          // If the customer makes a purchase during this request, drop the answer: the new purchase is more recent.
          takeUntil(this.actions$.pipe(ofType(CompraEmProcessoActions.criarCompraSuccess))),
        );
      }),
    ),
  );

  /** Looks for an open purchase if the cart has disappeared: another device may have made a purchase from the cart. */
  procurarCompra$ = createEffect(() =>
    this.carrinhoFacade.carrinho$.pipe(
      pairwise(),
      filter(([antes, agora]) => antes.quantidade > 0 && antes.carrinho_id !== agora.carrinho_id),
      filter(() => this.compraId() === null && !this.criando()),
      map(() => CompraEmProcessoActions.getCompraEmProcesso(true)),
    ),
  );

  /**
   * Reads cart and purchase again if they may have changed in another tab or while this page was frozen, or if the
   * store has answered a change only after the app had given up waiting.
   */
  lerDeNovo$ = createEffect(() =>
    merge(answeredLate$.pipe(filter(mudaCompra)), compraPodeTerMudado$).pipe(
      switchMap(() => [
        CompraEmProcessoActions.getCompraEmProcesso(true),
        CarrinhoActions.getAllCarrinho({ calado: true }),
      ]),
    ),
  );

  /**
   * Reads the discounts of a purchase after the purchase was put into the state. Don't read the discounts earlier: if
   * the purchase replaces another purchase in the state, all discounts are reset.
   */
  getDescontosDaCompra$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.getCompraEmProcessoSuccess, CompraEmProcessoActions.criarCompraSuccess),
        tap(({ compra }) => {
          this.descontoFacade.getDescontosCompra(compra.id);
          this.fidelidadeFacade.getDescontosFidelidadeCompra(compra.id);
        }),
      ),
    { dispatch: false },
  );

  setEnderecoComCompraEmProcesso$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.getCompraEmProcessoSuccess),
      tap(({ compra }) => this.enderecoFacade.selectEnderecoEntrega(compra.endereco.id)),
      map(({ compra }) => CompraEmProcessoActions.selectTipoEntrega({ compra })),
    ),
  );

  getTaxaServico$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.getTaxaServico),
      attachLatestOnce(
        this.compraProviderFacade.lugar$,
        this.carrinhoFacade.carrinho$,
        this.compraProviderFacade.compraGuardada$,
      ),
      switchMap(([, { filialId, cdId }, carrinho, compra]) =>
        // The service fee depends on the price of the cart. Once the cart has become a purchase, the price of the
        // purchase is used.
        this.compraApiService.getTaxaServico(carrinho.preco || compra?.valor_inicial, filialId, cdId).pipe(
          mapLeitura({
            next: (taxaServico) => CompraEmProcessoActions.getTaxaServicoSuccess({ taxaServico }),
            error: (error: ApiError) => CompraEmProcessoActions.getTaxaServicoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  atualizaTaxaServico$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.getCarrinhoSuccess),
      filter(({ carrinho }) => (carrinho?.quantidade ?? 0) > 0),
      map(() => CompraEmProcessoActions.getTaxaServico({})),
    ),
  );

  /**
   * Asks the customer whether to continue a purchase that is new to the app. Another device may have made it, or this
   * app may have made it without getting the store's answer.
   */
  private perguntarSeSurgiu(): void {
    if (this.compraId() === null && !this.criando()) this.compraEmProcessoService.continuarCompra(true);
  }
}
