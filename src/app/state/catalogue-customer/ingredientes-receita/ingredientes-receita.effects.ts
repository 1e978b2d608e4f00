/*
 * Puts the ingredients of a recipe into the cart and deals with what follows. The first effect
 * turns a purchase into a success or failure action. Two separate effects then react to the same
 * success: one refreshes the cart and reports to analytics, the other talks to the customer.
 * Neither waits for the other, so the cart is refreshed even while the customer is still choosing
 * replacements.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { filter, map, of, switchMap, tap } from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { ReceitasService } from '@app/core/api/clients/receitas.service';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { IncluirProdutosService } from '@app/state/cart-checkout/carrinho/incluir-produtos.service';
import { ItensAdicionadosService } from '@app/state/cart-checkout/carrinho/itens-adicionados.service';
import { ItensQueFaltamService } from '@app/state/cart-checkout/carrinho/itens-que-faltam.service';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { IngredientesReceitaActions } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.actions';

/**
 * Has no `providedIn`: `EffectsModule.forFeature` in the state module provides the class and
 * starts its effects.
 */
@Injectable()
export class IngredientesReceitaEffects {
  private readonly actions$ = inject(Actions);
  private readonly receitasService = inject(ReceitasService);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly incluirProdutosService = inject(IncluirProdutosService);
  private readonly itensAdicionadosService = inject(ItensAdicionadosService);
  private readonly itensQueFaltamService = inject(ItensQueFaltamService);
  private readonly substituirProdutoService = inject(SubstituirProdutoService);

  addIngredientesCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(IngredientesReceitaActions.comprarIngredientes),
      this.incluirProdutosService.incluir({
        // The list's id is part of the name, so two recipes get different names: list 12 gives
        // "ingredientes 12".
        nome: ({ listaId }) => `ingredientes ${listaId}`,
        // `filialId` and `cdId` come from `incluir`, not from the action, so the page that buys
        // doesn't have to know the shop.
        enviar: ({ listaId }, filialId, cdId) =>
          this.receitasService.adicionarIngredientesNoCarrinho(filialId, cdId, listaId),
        // Reads the recipe's ingredients from the server and compares them with `incluidos` to
        // find the ones that are missing.
        faltam: ({ listaId }, filialId, cdId, incluidos) =>
          this.itensQueFaltamService.achar(
            this.receitasService.getIngredientes(filialId, cdId, listaId, true).pipe(map(({ data }) => data)),
            incluidos,
          ),
        // The server's field names differ from those of the action: `itemAtualizado` is a list
        // too, in spite of its singular name.
        next: ({ itemAtualizado, itemNaoAtualizados }) =>
          IngredientesReceitaActions.comprarIngredientesSuccess({
            itensAtualizado: itemAtualizado,
            itensNaoAtualizados: itemNaoAtualizados,
          }),
        error: (error) => IngredientesReceitaActions.comprarIngredientesFailure({ error }),
      }),
    ),
  );

  addIngredientesCarrinhoFailure$ = mostrarRecusa(IngredientesReceitaActions.comprarIngredientesFailure);

  /**
   * `dispatch: false` matters here. The stream still carries the success action, and dispatching
   * that again would start this effect in an endless loop.
   */
  recarregaCarrinho$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(IngredientesReceitaActions.comprarIngredientesSuccess),
        tap(({ itensAtualizado }) => {
          this.carrinhoFacade.getCarrinho();
          // Hands over the items from the answer before the next line asks for the cart's items
          // anew.
          this.carrinhoItensFacade.setItens(itensAtualizado);
          this.carrinhoItensFacade.getItensCarrinho();
          // Analytics gets one event for each item that went in; unavailable ingredients aren't
          // reported.
          for (const item of itensAtualizado) this.analyticsFacade.addToCarrinho(item);
        }),
      ),
    { dispatch: false },
  );

  /**
   * Offers replacements for missing ingredients, and then offers to open the cart. The recipe's page can't do this,
   * because the customer may have left the page by then.
   */
  ingredientesNoCarrinho$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(IngredientesReceitaActions.comprarIngredientesSuccess),
        switchMap(({ itensAtualizado, itensNaoAtualizados }) =>
          itensNaoAtualizados.length
            ? this.substituirProdutoService.substituir(itensNaoAtualizados, itensAtualizado.length > 0)
            : of(true),
        ),
        filter((entrouAlgo) => entrouAlgo),
        tap(() => this.itensAdicionadosService.oferecerFinalizarCompra('Ingredientes')),
      ),
    { dispatch: false },
  );
}
