/*
 * Serves the page of a recipe in two ways. The recipe's products are read straight from the
 * service and never enter this store feature, while buying them goes through an action whose
 * outcome comes back in `itensAtualizadosENaoAtualizados$`.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { combineLatest, filter, type Observable, switchMap } from 'rxjs';
import { ReceitasService } from '@app/core/api/clients/receitas.service';
import { type Produto } from '@app/core/models/produto';
import { BucketTipo } from '@app/core/models/tabelas/bucket-tipo';
import { mapLeitura } from '@app/state/base/map-leitura';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { bucketsSelectors } from '@app/state/catalogue-customer/buckets/buckets.selectors';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';
import { IngredientesReceitaActions } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.actions';
import { ingredientesReceitaSelectors } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.selectors';

@Injectable({ providedIn: 'root' })
export class IngredienteReceitaFacade {
  private readonly store = inject(Store);
  private readonly receitasService = inject(ReceitasService);
  private readonly bucketsService = inject(BucketsService);

  readonly error$ = this.store.select(ingredientesReceitaSelectors.getError);
  /**
   * Still holds the outcome of the last purchase when a page subscribes later, until
   * `resetIngredientes` or a new purchase clears it.
   */
  readonly itensAtualizadosENaoAtualizados$ = this.store.select(
    ingredientesReceitaSelectors.getItemsAtualizadosENaoAtualizados,
  );

  /**
   * `combineLatest` waits until all three parts are known, so no request leaves without a `filial`
   * and a `cd`. After that a change in any one of them emits again, the bucket included.
   */
  private readonly lojaAtual$ = combineLatest([
    this.store.select(filialSelectors.getData).pipe(filter((filial) => filial !== null)),
    this.store.select(centroDistribuicaoSelectors.getCdSelecionado).pipe(filter((cd) => cd !== null)),
    this.store
      .select(bucketsSelectors.getLocalizacao(BucketTipo.Produto))
      .pipe(filter((bucket) => bucket !== undefined)),
  ]);

  /**
   * Emits the products with the quantities that the recipe needs, or null if they can't be read. Loads the products
   * again when `filial` or `cd` changes.
   */
  getIngredientes(listaId: number): Observable<Produto[] | null> {
    // `switchMap` drops a request that is still running when the shop changes, so a late answer
    // for the old `cd` can't overwrite the new products.
    return this.lojaAtual$.pipe(
      switchMap(([filial, cd, bucket]) =>
        this.receitasService.getIngredientes(filial.id, cd.id, listaId).pipe(
          mapLeitura({
            // `quantidade` comes after the spread so that the recipe's amount wins over a field of
            // the same name in the product.
            next: ({ data }) =>
              data.map(({ produto, quantidade }) => ({
                ...this.bucketsService.addBucketProduto(produto, bucket),
                quantidade,
              })),
            // A null value instead of an error keeps the outer stream alive, so the next change of
            // shop can still load the products.
            error: () => null,
          }),
        ),
      ),
    );
  }

  /**
   * Returns nothing to wait for: the effects send the request, and the reducer drops the previous
   * outcome as soon as this is dispatched.
   */
  comprarIngredientes(listaId: number): void {
    this.store.dispatch(IngredientesReceitaActions.comprarIngredientes({ listaId }));
  }

  /**
   * Puts the state back to its initial value, so that the next subscriber doesn't take an old
   * purchase for a new one.
   */
  resetIngredientes(): void {
    this.store.dispatch(IngredientesReceitaActions.resetIngredientes());
  }
}
