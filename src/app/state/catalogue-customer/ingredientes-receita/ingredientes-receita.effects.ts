import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom, mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { EMPTY, filter, tap } from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { ReceitasService } from '@app/core/api/clients/receitas.service';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';
import { concatOnce } from '@app/state/base/concat-once';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { ConferenciaService } from '@app/state/cart-checkout/carrinho/conferencia.service';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { IngredientesReceitaActions } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.actions';

@Injectable()
export class IngredientesReceitaEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly receitasService = inject(ReceitasService);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly conferencia = inject(ConferenciaService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly messageService = inject(MessageService);

  /** While the gate is closed, it holds the ingredients and asks again later. */
  addIngredientesCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(IngredientesReceitaActions.comprarIngredientes),
      concatLatestFrom(() => [
        this.filialFacade.filial$,
        this.store.select(centroDistribuicaoSelectors.getCdSelecionado()),
        this.store.select(selecaoCdSelectors.permitirAtualizarItemCarrinho),
      ]),
      filter(([, , , permitirAtualizarItemCarrinho]) => Boolean(permitirAtualizarItemCarrinho)),
      concatOnce(
        ([{ listaId }]) => listaId,
        ([{ listaId }, filial, cd]) => {
          if (!cd) {
            void this.router.navigateByUrl('/entrega-retirada');
            return EMPTY;
          }
          return this.conferencia
            .incluir(
              filial.id,
              cd.id,
              this.receitasService.adicionarIngredientesNoCarrinho(filial.id, cd.id, listaId),
              `ingredientes ${listaId}`,
            )
            .pipe(
              mapResponse({
                next: ({ data: { itemAtualizado, itemNaoAtualizados } }) =>
                  IngredientesReceitaActions.comprarIngredientesSuccess({
                    itensAtualizado: itemAtualizado,
                    itensNaoAtualizados: itemNaoAtualizados,
                  }),
                error: (error: ApiError) => IngredientesReceitaActions.comprarIngredientesFailure({ error }),
              }),
            );
        },
      ),
    ),
  );

  addIngredientesCarrinhoFailure$ = mostrarRecusa(IngredientesReceitaActions.comprarIngredientesFailure);

  recarregaCarrinho$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(IngredientesReceitaActions.comprarIngredientesSuccess),
        tap(({ itensAtualizado }) => {
          this.carrinhoFacade.getCarrinho();
          this.carrinhoItensFacade.setItens(itensAtualizado);
          this.carrinhoItensFacade.getItensCarrinho();
          for (const item of itensAtualizado) this.analyticsFacade.addToCarrinho(item);
        }),
      ),
    { dispatch: false },
  );
}
