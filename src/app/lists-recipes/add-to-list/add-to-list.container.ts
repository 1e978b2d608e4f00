/*
 * Adds one product to a list, existing or new, and reports when that has happened. A press on a
 * list asks the item state to add the product; a new name goes to the list state together with the
 * product. Both ways record the list's id in `escolhida`. Answers arrive on streams shared with
 * other windows, so they are compared with the product and that id before `addedToList` is
 * emitted, on which the opener closes the window.
 */
import { Component, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { type Lista } from '@app/core/models/lista';
import { type Produto } from '@app/core/models/produto';
import { MessageService } from '@app/core/overlays/message.service';
import { AddToListComponent } from '@app/lists-recipes/add-to-list/add-to-list.component';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';
import { ListaFacade } from '@app/state/catalogue-customer/lista/lista.facade';

@Component({
  selector: 'qor-add-to-list-container',
  imports: [AddToListComponent],
  template: `
    <qor-add-to-list
      [listas]="listas()"
      [carregadas]="carregadas()"
      [criada]="criada()"
      [naoLidas]="naoLidas()"
      (tentarDeNovo)="listaFacade.getListas()"
      (listaClick)="addProdutoToLista($event)"
      (novaListaClick)="listaFacade.criarLista({ nome: $event }, product())"
    />
  `,
})
export class AddToListContainerComponent {
  protected readonly listaFacade = inject(ListaFacade);
  private readonly listaItensFacade = inject(ListaItensFacade);
  private readonly analyticsFacade = inject(AnalyticsFacade);

  /**
   * Set by the opener after creation, so it is still undefined in the constructor. The filters and
   * handlers read it only when they run.
   */
  readonly product = input<Produto>();
  readonly addedToList = output();

  protected readonly listas = toSignal(this.listaFacade.minhasListasECompartilhadas$, { initialValue: [] });
  protected readonly naoLidas = toSignal(this.listaFacade.listasNaoLidas$, { initialValue: false });
  protected readonly carregadas = toSignal(this.listaFacade.loaded$, { initialValue: false });
  /**
   * Separate from `escolhida` because a change here takes the view back to the lists, which
   * choosing an existing list must not cause.
   */
  protected readonly criada = signal<number | undefined>(undefined);
  /** The id of the list that the customer has chosen or created in this window. */
  private escolhida: number | undefined;

  constructor() {
    const messageService = inject(MessageService);
    // An answer from the server may still belong to an earlier window, about another product: ignore such answers.
    const isDeste = (produto: Produto | undefined) => produto?.produto_id === this.product()?.produto_id;
    this.listaFacade.criarListaSuccess$
      .pipe(
        filter(({ produto }) => isDeste(produto)),
        takeUntilDestroyed(),
      )
      .subscribe(({ lista }) => {
        // The filter below needs this id: after list 12 is created, only an added item with
        // `listaId` 12 ends the window.
        this.escolhida = lista.lista_id;
        this.criada.set(lista.lista_id);
        void messageService.openSuccessMessage('Lista criada com sucesso', 1.5);
      });
    this.listaItensFacade.itemAdicionado$
      .pipe(
        filter(({ produto, mudanca }) => isDeste(produto) && mudanca.listaId === this.escolhida),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.addedToList.emit());
    // Each opening creates a new component, so the lists are requested anew for each window.
    this.listaFacade.getListas();
  }

  protected addProdutoToLista({ lista_id }: Lista): void {
    const product = this.product();
    // Without a product id nothing is requested, and `escolhida` keeps its earlier value.
    if (!product?.produto_id) return;
    // Recorded before the request, so the answer finds it in place. If the customer presses list 3
    // and then list 5, the answer for 3 no longer matches, and the window closes on the one for 5.
    this.escolhida = lista_id;
    this.listaItensFacade.addItemLista(product.produto_id, lista_id);
    // Counts the press itself; it doesn't wait for the item to be added.
    this.analyticsFacade.addMinhaLista(product);
  }
}
