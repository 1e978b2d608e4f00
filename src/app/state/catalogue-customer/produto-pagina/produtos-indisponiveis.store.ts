import { inject, Injectable } from '@angular/core';
import { tapResponse } from '@ngrx/operators';
import { combineLatest, switchMap, tap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { type ApiError } from '@app/core/models/api';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { RequestStatus } from '@app/state/base/request-status';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** By `produto_id`: the store will write when the product is back. */
export type AviseMeEnviados = Record<number, boolean>;

/** Remembers what was asked for on this page. */
@Injectable()
export class ProdutosIndisponiveisStore extends BaseComponentStore<{ aviseMeEnviados: AviseMeEnviados }> {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly cdFacade = inject(CdFacade);

  readonly aviseMeEnviados$ = this.select(({ data }) => data.aviseMeEnviados);

  readonly sendAviseMeProdutoIndisponivel = this.effect<{ produtoId: number }>((args$) =>
    combineLatest([args$, this.cdFacade.filialECdSelecionado$]).pipe(
      tap(() => this.updateStatus(RequestStatus.LOADING)),
      switchMap(([{ produtoId }, [filial, cd]]) =>
        this.produtoApiService.aviseMeProdutoIndisponivel(filial.id, cd.id, produtoId).pipe(
          tapResponse({
            next: () => {
              const enviados = this.get(({ data }) => data.aviseMeEnviados);
              this.updateData({ aviseMeEnviados: { ...enviados, [produtoId]: true } });
            },
            error: (error: ApiError) => this.updateError(error.error?.error),
          }),
        ),
      ),
    ),
  );

  constructor() {
    super({ aviseMeEnviados: {} });
  }
}
