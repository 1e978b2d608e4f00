import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { escape } from 'es-toolkit';
import { filter, map, type Observable, switchMap, take } from 'rxjs';
import { ListaApiService } from '@app/core/api/clients/lista-api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type Lista, type NovaLista } from '@app/core/models/lista';
import { type Produto } from '@app/core/models/produto';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ListaWsService } from '@app/core/ws/clients/lista-ws.service';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { ListaActions } from '@app/state/catalogue-customer/lista/lista.actions';
import { listaSelectors } from '@app/state/catalogue-customer/lista/lista.selectors';

/** The customer's shopping lists. */
@Injectable({ providedIn: 'root' })
export class ListaFacade {
  private readonly store = inject(Store);
  private readonly dialogService = inject(DialogService);
  private readonly listaApiService = inject(ListaApiService);
  private readonly listaWsService = inject(ListaWsService);

  readonly loaded$ = this.store.select(listaSelectors.isListasLoaded());
  readonly error$ = this.store.select(listaSelectors.getError());
  /** A single one couldn't be read, or written. */
  readonly hasError$ = this.store.select(listaSelectors.hasError());
  readonly naoLidas$ = this.store.select(listaSelectors.getNaoLidas());
  readonly minhasListas$ = this.store.select(listaSelectors.getMinhasListasArray());
  readonly compartilhadas$ = this.store.select(listaSelectors.getListasCompartilhadasArray());
  readonly minhasListasECompartilhadas$ = this.store.select(listaSelectors.getListasArray());
  readonly listaSumiu$ = this.store.select(listaSelectors.getListaSumiu());
  readonly listaSelecionada$ = this.store.select(listaSelectors.getListaSelecionada());
  readonly criarListaSuccess$ = inject(Actions).pipe(ofType(ListaActions.criarListaSuccess));
  readonly criarListaFailure$ = inject(Actions).pipe(ofType(ListaActions.criarListaFailure));

  getListas(): void {
    this.store.dispatch(ListaActions.getListas());
  }

  getLista(listaId: number): void {
    this.store.dispatch(ListaActions.getLista({ listaId }));
  }

  /** The product is put on it, also when the window that asked for it is gone by then. */
  criarLista(novaLista: NovaLista, produto?: Produto): void {
    this.store.dispatch(ListaActions.criarLista({ novaLista, produto }));
  }

  /** Only the name can change. */
  editarLista(lista: Lista): void {
    this.store.dispatch(ListaActions.editarLista({ lista }));
  }

  limparListaSelecionada(): void {
    this.store.dispatch(ListaActions.limparListaSelecionada());
  }

  /** Asks the customer first. */
  excluirLista({ lista_id: listaId, nome }: Lista): void {
    this.dialogService.openDialog(
      {
        open: true,
        title: 'Excluir lista?',
        subTitle: `Tem certeza que deseja excluir a lista "${escape(nome ?? '')}"`,
        buttonConfirmText: 'Excluir lista!',
        buttonCancelText: 'Manter lista!',
      },
      true,
    );
    this.dialogService.dialogClick
      .pipe(take(1), filter(Boolean))
      .subscribe(() => this.store.dispatch(ListaActions.excluirLista({ listaId })));
  }

  /** The list of an invitation. */
  getListaPerSlug(filialId: number, slug: string): Observable<Lista | undefined> {
    return this.listaWsService.getListaPerSlug(filialId, slug);
  }

  participarLista(filialId: number, convite: { slug: string }): Observable<ApiResponse> {
    const compartilhada$ = this.store.select(centroDistribuicaoSelectors.getCdSelecionado()).pipe(
      filter((cd) => cd !== null),
      take(1),
      switchMap((cd) => this.listaApiService.getListasCompartilhadas(filialId, cd.id, true)),
      filter(({ data }) => data.some(({ slug }) => slug === convite.slug)),
      map((data) => ({ data })),
    );
    return this.listaApiService.participarLista(filialId, convite).pipe(conferirEscrita<ApiResponse>(compartilhada$));
  }
}
