import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { forkJoin, map, of, skip, switchMap, tap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type VitrineDedicada } from '@app/core/models/vitrine-dedicada';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { RequestStatus } from '@app/state/base/request-status';
import { BaseListasProdutosStore } from '@app/state/catalogue-customer/produtos/base-listas-produtos.store';
import { PRIMEIRA_PAGINA } from '@app/state/catalogue-customer/produtos/base-produtos.store';
import { injectLoja, type Loja } from '@app/state/catalogue-customer/produtos/loja';

/** The store's named selections, with their products. */
@Injectable()
export class ProdutosVitrineDedicadaStore extends BaseListasProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly loja$ = injectLoja();

  readonly listaVitrinesSemPerfil$ = this.select(this.listaVitrinesArray$, (listas) =>
    listas.filter(({ perfil }) => !perfil),
  );
  readonly listaVitrinesComPerfil$ = this.select(this.listaVitrinesArray$, (listas) =>
    listas.filter(({ perfil }) => perfil),
  );

  /** All of them or none. The page doesn't wait: its other strips are there already. */
  readonly getVitrines = this.effect<{ vitrines: VitrineDedicada[] }>((args$) =>
    args$.pipe(
      attachLatest(this.loja$),
      tap(() => {
        this.updateStatus(RequestStatus.LOADING);
        this.updateStatus(RequestStatus.SUCCESS);
      }),
      switchMap(([{ vitrines }, loja]) =>
        (vitrines.length ? forkJoin(vitrines.map((vitrine) => this.buscar(vitrine, loja))) : of([])).pipe(
          mapLeitura({
            next: (listas) => listas.forEach((lista) => this.updateProdutosAndPaginator(lista)),
            // Null means that they may come yet.
            error: (error) => this.updateError(isIncerta(error) ? null : (mensagemDoServidor(error) ?? '')),
          }),
        ),
      ),
    ),
  );

  readonly getVitrineById = this.effect<{ vitrine: VitrineDedicada }>((args$) =>
    args$.pipe(
      attachLatest(this.loja$),
      tap(() => this.updateStatus(RequestStatus.LOADING)),
      switchMap(([{ vitrine }, loja]) =>
        this.buscar(vitrine, loja).pipe(
          mapLeitura({
            next: (lista) => this.updateProdutosAndPaginator(lista),
            error: (error) => {
              this.updateStatus(RequestStatus.ERROR);
              this.updateError(mensagemDoServidor(error));
            },
          }),
        ),
      ),
    ),
  );

  constructor() {
    super();
    // Another centre has other products and prices.
    this.loja$.pipe(skip(1), takeUntilDestroyed()).subscribe(() => this.resetState());
  }

  private buscar({ id, descricao, perfil_ids }: VitrineDedicada, { filialId, cdId, bucket }: Loja) {
    return this.produtoApiService.getVitrinesDedicadas(filialId, cdId, id).pipe(
      map(({ data: produtos, paginator = PRIMEIRA_PAGINA }) => ({
        id,
        title: descricao,
        perfil: perfil_ids.length > 0,
        produtos,
        paginator,
        bucket,
      })),
    );
  }
}
