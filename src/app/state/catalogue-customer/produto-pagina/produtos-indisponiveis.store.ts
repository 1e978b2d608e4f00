/*
 * Keeps a mark for each product whose notice was requested, and sends the request with the current
 * `filial` and `cd`. The mark is set before the request leaves, so it also blocks repeated presses
 * while the answer is pending, and a failure takes it back.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, filter, mergeMap, skip, takeUntil, tap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { injectLoja } from '@app/state/catalogue-customer/produtos/loja';

/** For each `produto_id`, whether the customer has asked to be told when the product is back. */
export type AviseMeEnviados = Record<number, boolean>;

@Injectable()
export class ProdutosIndisponiveisStore extends BaseComponentStore<{ aviseMeEnviados: AviseMeEnviados }> {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly recusaService = inject(RecusaService);
  private readonly loja$ = injectLoja();

  readonly aviseMeEnviados$ = this.select(({ data }) => data.aviseMeEnviados);

  /**
   * Marking must come after the filter, which would otherwise drop every press. `mergeMap` lets
   * requests for different products run side by side.
   */
  readonly sendAviseMeProdutoIndisponivel = this.effect<{ produtoId: number }>((args$) =>
    args$.pipe(
      filter(({ produtoId }) => !this.get().data.aviseMeEnviados[produtoId]), // ignore a second press
      tap(({ produtoId }) => this.marcar(produtoId, true)),
      attachLatestOnce(this.loja$),
      mergeMap(([{ produtoId }, { filialId, cdId }]) =>
        this.produtoApiService.aviseMeProdutoIndisponivel(filialId, cdId, produtoId).pipe(
          catchError((error: ApiError) => {
            // Lets the customer press again. Catching the error inside `mergeMap` ends only this
            // request, and the effect keeps accepting presses.
            this.marcar(produtoId, false);
            this.recusaService.mostrar(error);
            return EMPTY;
          }),
        ),
      ),
    ),
  );

  /**
   * The first value of `loja$` is the current one, so it is skipped.
   */
  constructor() {
    super({ aviseMeEnviados: {} });
    // "Avise-me" applies to a single `cd`. After a change of the `cd`, let the customer press the button again.
    this.loja$.pipe(skip(1), takeUntil(this.destroy$)).subscribe(() => this.updateData({ aviseMeEnviados: {} }));
  }

  /**
   * Copies the record and keeps the other marks: `{ 9: true }` becomes `{ 9: true, 10: true }`
   * after `marcar(10, true)`.
   */
  private marcar(produtoId: number, enviado: boolean): void {
    this.updateData({ aviseMeEnviados: { ...this.get().data.aviseMeEnviados, [produtoId]: enviado } });
  }
}
