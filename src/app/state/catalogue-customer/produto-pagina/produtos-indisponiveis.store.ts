import { inject, Injectable } from '@angular/core';
import { tapResponse } from '@ngrx/operators';
import { switchMap, tap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError } from '@app/core/models/api';
import { attachLatest } from '@app/state/base/attach-latest';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { RequestStatus } from '@app/state/base/request-status';
import { injectLoja } from '@app/state/catalogue-customer/produtos/loja';

/** By `produto_id`: the store will write when the product is back. */
export type AviseMeEnviados = Record<number, boolean>;

/** Remembers what was asked for on this page. */
@Injectable()
export class ProdutosIndisponiveisStore extends BaseComponentStore<{ aviseMeEnviados: AviseMeEnviados }> {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly loja$ = injectLoja();

  readonly aviseMeEnviados$ = this.select(({ data }) => data.aviseMeEnviados);

  readonly sendAviseMeProdutoIndisponivel = this.effect<{ produtoId: number }>((args$) =>
    args$.pipe(
      attachLatest(this.loja$),
      tap(() => this.updateStatus(RequestStatus.LOADING)),
      switchMap(([{ produtoId }, { filialId, cdId }]) =>
        this.produtoApiService.aviseMeProdutoIndisponivel(filialId, cdId, produtoId).pipe(
          tapResponse({
            next: () => {
              const enviados = this.get(({ data }) => data.aviseMeEnviados);
              this.updateData({ aviseMeEnviados: { ...enviados, [produtoId]: true } });
            },
            error: (error: ApiError) => this.updateError(mensagemDoServidor(error)),
          }),
        ),
      ),
    ),
  );

  constructor() {
    super({ aviseMeEnviados: {} });
  }
}
