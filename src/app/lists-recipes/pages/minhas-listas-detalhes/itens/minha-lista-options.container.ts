/*
 * Carries out the removal chosen in the sheet and then asks whoever opened the sheet to close it.
 */
import { Component, inject, input, output } from '@angular/core';
import { type Produto } from '@app/core/models/produto';
import { MinhaListaOptionsComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/itens/minha-lista-options.component';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';

@Component({
  selector: 'qor-minha-lista-options-container',
  imports: [MinhaListaOptionsComponent],
  template: `<qor-minha-lista-options [produto]="produto()" (removerProduto)="removerItemLista($event.produtoId)" />`,
})
export class MinhaListaOptionsContainerComponent {
  private readonly listaItensFacade = inject(ListaItensFacade);

  readonly produto = input<Produto>();
  /**
   * Has to be set by the opener together with `produto`, since it tells which list changes.
   */
  readonly listaId = input(0);

  readonly closeModal = output();

  protected removerItemLista(produtoId: number): void {
    // The quantity 0 takes the product off the list. The last argument is false, as for a press on
    // "minus" in `ItensDaListaService.alterar`.
    this.listaItensFacade.editItemLista(produtoId, 0, this.listaId(), false);
    this.closeModal.emit();
  }
}
