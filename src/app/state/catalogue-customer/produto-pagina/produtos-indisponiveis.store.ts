import { inject, Injectable } from '@angular/core';
import { tapResponse } from '@ngrx/operators';
import { exhaustMap, groupBy, mergeMap, takeUntil, tap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { attachLatest } from '@app/state/base/attach-latest';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { RequestStatus } from '@app/state/base/request-status';
import { injectLoja } from '@app/state/catalogue-customer/produtos/loja';
import { endedLogins } from '@app/state/ended-logins';

/** By `produto_id`: the store will write when the product is back. */
export type AviseMeEnviados = Record<number, boolean>;

/** Remembers what was asked for on this page, in this login: a department's page keeps its store for the next one. */
@Injectable()
export class ProdutosIndisponiveisStore extends BaseComponentStore<{ aviseMeEnviados: AviseMeEnviados }> {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly recusaService = inject(RecusaService);
  private readonly loja$ = injectLoja();
  private readonly endedLogins$ = endedLogins();

  readonly aviseMeEnviados$ = this.select(({ data }) => data.aviseMeEnviados);

  readonly sendAviseMeProdutoIndisponivel = this.effect<{ produtoId: number }>((args$) =>
    args$.pipe(
      // The last request is repeated in another centre, but only for whoever made it.
      attachLatest(this.loja$.pipe(takeUntil(this.endedLogins$))),
      tap(() => this.updateStatus(RequestStatus.LOADING)),
      // A second product doesn't take the place of the first, and is asked for once.
      groupBy(([{ produtoId }, { cdId }]) => `${cdId} ${produtoId}`),
      mergeMap((mesmo$) =>
        mesmo$.pipe(
          exhaustMap(([{ produtoId }, { filialId, cdId }]) =>
            this.produtoApiService.aviseMeProdutoIndisponivel(filialId, cdId, produtoId).pipe(
              takeUntil(this.endedLogins$),
              tapResponse({
                next: () => {
                  const enviados = this.get(({ data }) => data.aviseMeEnviados);
                  this.updateData({ aviseMeEnviados: { ...enviados, [produtoId]: true } });
                },
                error: (error: ApiError) => {
                  this.recusaService.mostrar(error);
                  this.updateError(mensagemDoServidor(error));
                },
              }),
            ),
          ),
        ),
      ),
    ),
  );

  constructor() {
    super({ aviseMeEnviados: {} });
    this.endedLogins$.pipe(takeUntil(this.destroy$)).subscribe(() => this.updateData({ aviseMeEnviados: {} }));
  }
}
