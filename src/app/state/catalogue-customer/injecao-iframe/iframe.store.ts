import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { EMPTY, map, pipe, switchMap } from 'rxjs';
import { IframesApiService } from '@app/core/api/clients/iframes-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { type InjecaoIframe } from '@app/core/models/injecao-iframe';
import { attachLatest } from '@app/state/base/attach-latest';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { mapLeitura } from '@app/state/base/map-leitura';
import { RequestStatus } from '@app/state/base/request-status';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** The external page that the app shows in a frame. */
@Injectable()
export class IframeStore extends BaseComponentStore<{ slide: InjecaoIframe | null }> {
  private readonly router = inject(Router);
  private readonly iframesApiService = inject(IframesApiService);
  private readonly cdFacade = inject(CdFacade);

  /** Emits after each answer of the store, even if the answer equals the previous one. */
  readonly slide$ = this.select(({ data }) => data).pipe(map(({ slide }) => slide));
  readonly naoLido$ = this.select(({ status }) => status === RequestStatus.ERROR);

  /** Loads the frame with this id, and again whenever the `cd` changes. A call with null ends these requests. */
  readonly getIframeById = this.effect<{ iframeId: number | null }>(
    pipe(
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([{ iframeId }, [filial, cd]]) =>
        iframeId === null
          ? EMPTY
          : this.iframesApiService.getIframeById(filial.id, cd.id, iframeId).pipe(
              mapLeitura({
                next: ({ data }) => this.updateData({ slide: data }),
                error: (error: ApiError) => {
                  if (!isIncerta(error)) void this.router.navigateByUrl('/');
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
