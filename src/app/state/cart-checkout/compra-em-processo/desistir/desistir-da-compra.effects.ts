/*
 * Carries out a request to give a purchase up, from the dispatched action to the page the customer
 * ends on. The first effect runs the request and turns its outcome into a success or a failure
 * action. The other two both listen for the success action, independently of each other: one
 * refreshes the state and leaves the page, the other waits for navigation to settle before it
 * opens a dialog. They share no fields that change: `pagina` and `faltam` travel inside the
 * success action.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { catchError, exhaustMap, filter, map, of, switchMap, take, tap } from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DevolverComProdutosService } from '@app/state/cart-checkout/compra-em-processo/desistir/devolver-com-produtos.service';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';

/**
 * Turns the open purchase into a cart again when the customer gives the purchase up. The steps are in
 * `DevolverComProdutosService`.
 */
@Injectable()
export class DesistirDaCompraEffects {
  /**
   * These fields must stay above the effects. `createEffect` calls its function at once, while the
   * class is being constructed, so `actions$` and `compraProviderFacade` must already be set by
   * then.
   */
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly devolverComProdutosService = inject(DevolverComProdutosService);
  private readonly goBackService = inject(GoBackService);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly recusaService = inject(RecusaService);
  private readonly substituirProdutoService = inject(SubstituirProdutoService);
  private readonly fimDaNavegacao$ = injectNavigationEnd();

  /**
   * While one request is running, `exhaustMap` ignores further ones, so a double tap gives the
   * purchase up only once. Of the action, only `compraId` and `mudaDeLoja` are used here:
   * `filialId` and `cdId` come from `lugar`.
   */
  desistir$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.recriarCarrinhoContinuarComprando),
      attachLatestOnce(this.compraProviderFacade.lugar$),
      exhaustMap(([{ compraId, mudaDeLoja }, lugar]) => {
        // The page is noted before the request starts, because the customer may move on while it
        // runs. For a change of store it is null, which never equals a URL, so `voltarAoCarrinho$`
        // then leaves the navigation alone.
        const pagina = mudaDeLoja ? null : this.router.url;
        return this.devolverComProdutosService.devolver({ compraId, ...lugar }).pipe(
          map((faltam) => CompraEmProcessoActions.continuarComprandoSuccess({ pagina, faltam })),
          catchError((error: ApiError) => {
            // The error is caught inside the inner stream. If it reached the outer one, the
            // effect's own stream would end with it.
            this.recusaService.mostrar(error);
            return of(
              CompraEmProcessoActions.continuarComprandoFailure({ error }),
              // The purchase may have been paid, or given up on another device: read the purchase again.
              CompraEmProcessoActions.getCompraEmProcesso(true),
            );
          }),
        );
      }),
    ),
  );

  /** Reads the cart again after a purchase was given up, and closes the page that showed the purchase. */
  voltarAoCarrinho$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.continuarComprandoSuccess),
        tap(({ pagina }) => {
          this.compraEmProcessoFacade.getTaxaServico();
          this.carrinhoFacade.getCarrinho();
          this.carrinhoItensFacade.getItensCarrinho();
          // The reads above happen in any case; only the page change depends on this check. For
          // example, if the request was made on `/pagamento` and the customer is now on `/loja`,
          // the two differ and the customer stays there.
          if (pagina !== this.router.url) return;
          this.goBackService.returnTo(this.layoutUtilsService.isDesktop() ? '/loja' : '/resumo-compra');
        }),
      ),
    { dispatch: false },
  );

  /**
   * Opens a dialog that offers replacements for sold-out products. Waits until the payment page is closed: a page
   * change would close the dialog.
   */
  oferecerOutrosProdutos$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.continuarComprandoSuccess),
        filter(({ faltam }) => faltam.length > 0),
        switchMap(({ faltam }) =>
          this.fimDaNavegacao$.pipe(
            filter(() => !this.router.url.startsWith('/pagamento')),
            take(1),
            tap(() => this.substituirProdutoService.openSubstituirProdutos(faltam)),
          ),
        ),
      ),
    { dispatch: false },
  );
}
