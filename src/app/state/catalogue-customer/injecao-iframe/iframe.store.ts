import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { tapResponse } from '@ngrx/operators';
import { EMPTY, map, pipe, switchMap } from 'rxjs';
import { IframesApiService } from '@app/core/api/clients/iframes-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError } from '@app/core/models/api';
import { type InjecaoIframe } from '@app/core/models/injecao-iframe';
import { attachLatest } from '@app/state/base/attach-latest';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** The outside page that a page shows; lives and ends with it. */
@Injectable()
export class IframeStore extends BaseComponentStore<{ slide: InjecaoIframe | null }> {
  private readonly router = inject(Router);
  private readonly iframesApiService = inject(IframesApiService);
  private readonly cdFacade = inject(CdFacade);

  /** Every answer, also one that equals the last. */
  readonly slide$ = this.select(({ data }) => data).pipe(map(({ slide }) => slide));

  /** Asks anew in another centre, until it is called with null. */
  readonly getIframeById = this.effect<{ iframeId: number | null }>(
    pipe(
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([{ iframeId }, [filial, cd]]) =>
        iframeId === null
          ? EMPTY
          : this.iframesApiService.getIframeById(filial.id, cd.id, iframeId).pipe(
              tapResponse({
                next: ({ data }) => this.updateData({ slide: data }),
                error: (error: ApiError) => {
                  void this.router.navigateByUrl('/');
                  this.updateError(mensagemDoServidor(error));
                },
              }),
            ),
      ),
    ),
  );

  constructor() {
    super({ slide: null });
  }
}
