import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { escape } from 'es-toolkit';
import { filter, type Observable } from 'rxjs';
import { ListaApiService } from '@app/core/api/clients/lista-api.service';
import { insistir } from '@app/core/api/insistir';
import { type ApiResponse } from '@app/core/models/api';
import { type Lista, type NovaLista } from '@app/core/models/lista';
import { type Produto } from '@app/core/models/produto';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ListaWsService } from '@app/core/ws/clients/lista-ws.service';
import { ListaActions } from '@app/state/catalogue-customer/lista/lista.actions';
import { listaSelectors } from '@app/state/catalogue-customer/lista/lista.selectors';

@Injectable({ providedIn: 'root' })
export class ListaFacade {
  private readonly store = inject(Store);
  private readonly dialogService = inject(DialogService);
  private readonly listaApiService = inject(ListaApiService);
  private readonly listaWsService = inject(ListaWsService);

  readonly loaded$ = this.store.select(listaSelectors.isListasLoaded);
  readonly listasNaoLidas$ = this.store.select(listaSelectors.getListasNaoLidas);
  readonly error$ = this.store.select(listaSelectors.getError);
  /** True if the last request about a single list has failed. */
  readonly hasError$ = this.store.select(listaSelectors.hasError);
  readonly minhasListas$ = this.store.select(listaSelectors.getMinhasListasArray);
  readonly compartilhadas$ = this.store.select(listaSelectors.getListasCompartilhadasArray);
  readonly minhasListasECompartilhadas$ = this.store.select(listaSelectors.getListasArray);
  readonly listaSelecionada$ = this.store.select(listaSelectors.getListaSelecionada);
  readonly criarListaSuccess$ = inject(Actions).pipe(ofType(ListaActions.criarListaSuccess));

  getListas(): void {
    this.store.dispatch(ListaActions.getListas());
  }

  /** Loads the list and selects it. */
  getLista(listaId: number): void {
    this.store.dispatch(ListaActions.getLista({ listaId }));
  }

  /** Creates a shopping list, and puts `produto` on it. */
  criarLista(novaLista: NovaLista, produto?: Produto): void {
    this.store.dispatch(ListaActions.criarLista({ novaLista, produto }));
  }

  /** Saves the name of a list. Its other fields can't be changed. */
  editarLista(lista: Lista): void {
    this.store.dispatch(ListaActions.editarLista({ lista }));
  }

  excluirLista({ lista_id: listaId, nome }: Lista): void {
    this.dialogService
      .perguntar({
        title: 'Excluir lista?',
        subTitle: `Tem certeza que deseja excluir a lista "${escape(nome ?? '')}"`,
        buttonConfirmText: 'Excluir lista!',
        buttonCancelText: 'Manter lista!',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.store.dispatch(ListaActions.excluirLista({ listaId })));
  }

  /** Finds the shopping list of an invitation. `slug` is part of the invitation's link. */
  getListaPerSlug(filialId: number, slug: string): Observable<Lista | undefined> {
    return this.listaWsService.getListaPerSlug(filialId, slug);
  }

  /**
   * Accepts an invitation to a list. Repeats the request if the answer is lost, because accepting twice does no harm.
   */
  participarLista(filialId: number, convite: { slug: string }): Observable<ApiResponse> {
    return this.listaApiService.participarLista(filialId, convite).pipe(insistir());
  }
}
