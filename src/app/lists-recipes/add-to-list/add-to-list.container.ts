import { Component, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { filter, map } from 'rxjs';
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
      [criada]="criada()"
      [falharam]="falharam()"
      (tentarDeNovo)="listaFacade.getListas()"
      (listaClick)="addProdutoToLista($event)"
      (novaListaClick)="onNovaListaClick($event)"
    />
  `,
})
export class AddToListContainerComponent {
  protected readonly listaFacade = inject(ListaFacade);
  private readonly listaItensFacade = inject(ListaItensFacade);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly messageService = inject(MessageService);

  readonly product = input<Produto>();
  readonly addedToList = output();

  protected readonly listas = toSignal(this.listaFacade.minhasListasECompartilhadas$, { initialValue: [] });

  protected readonly falharam = toSignal(
    this.listaFacade.naoLidas$.pipe(map(({ minhas, compartilhadas }) => minhas || compartilhadas)),
  );

  protected readonly criada = signal<number | undefined>(undefined);
  /** The name of the list that is being made. */
  private criando?: string | undefined;
  private escolhida?: number;

  constructor() {
    // Answers to other presses may still be on their way.
    this.listaItensFacade.itemAdicionado$
      .pipe(
        filter(
          ({ produto, listaId }) =>
            Number(listaId) === this.escolhida && produto.produto_id === this.product()?.produto_id,
        ),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.addedToList.emit());
    this.listaFacade.criarListaSuccess$
      .pipe(
        filter(({ novaLista }) => novaLista.nome === this.criando),
        takeUntilDestroyed(),
      )
      .subscribe(({ lista }) => {
        this.criando = undefined;
        this.escolhida = lista.lista_id;
        this.criada.set(lista.lista_id);
        void this.messageService.openSuccessMessage('Lista criada com sucesso', 1.5);
      });
    this.listaFacade.criarListaFailure$
      .pipe(
        filter(({ novaLista }) => novaLista.nome === this.criando),
        takeUntilDestroyed(),
      )
      .subscribe(() => (this.criando = undefined));
    this.listaFacade.getListas();
  }

  protected addProdutoToLista({ lista_id }: Lista): void {
    const product = this.product();
    if (!product?.produto_id) return;
    this.escolhida = lista_id;
    this.listaItensFacade.addItemLista(product.produto_id, lista_id);
    this.analyticsFacade.addMinhaLista(product);
  }

  protected onNovaListaClick(nome: string): void {
    if (this.criando) return;
    this.criando = nome;
    this.listaFacade.criarLista({ nome }, this.product());
  }
}
