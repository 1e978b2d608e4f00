import { Component, computed, effect, inject, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { marcarSomente } from '@app/catalogue/listagem/opcoes';
import { type FiltroOpcao } from '@app/core/models/filtro';
import { type Produto } from '@app/core/models/produto';
import { ItensDaListaService } from '@app/lists-recipes/pages/minhas-listas-detalhes/itens/itens-da-lista.service';
import { MinhaListaItensComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/itens/minha-lista-itens.component';
import { MinhaListaOptionsService } from '@app/lists-recipes/pages/minhas-listas-detalhes/itens/minha-lista-options.service';
import { SO_TODOS } from '@app/lists-recipes/so-todos';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';

@Component({
  selector: 'qor-minha-lista-itens-container',
  imports: [MinhaListaItensComponent],
  providers: [LISTAGEM_PROVIDERS, ItensDaListaService],
  template: `
    <qor-minha-lista-itens
      class="qor-page-content"
      [products]="produtos()"
      [filters]="filtros()"
      [loaded]="!lista.carregando()"
      [naoLidos]="lista.naoLidos()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      [produtosNoCarrinho]="lista.quantidades()"
      (produtoChanged)="lista.alterar($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="handleAddListClick($event)"
      (loadMore)="lista.continuar()"
      (tentarDeNovo)="lista.continuar()"
      (externalFilterClick)="externalFilterClick($event)"
      (adicionarClick)="mostrarTodos()"
    />
  `,
})
export default class MinhaListaItensContainerComponent {
  private readonly filtroFacade = inject(FiltroFacade);
  private readonly optionsService = inject(MinhaListaOptionsService);
  protected readonly lista = inject(ItensDaListaService);
  protected readonly listagem = inject(ListagemService);

  /**
   * The products for the cards, all with the quantity 0: a changed quantity here would draw the card anew. The cards
   * get the real quantities from `lista.quantidades()`.
   */
  protected readonly produtos = computed(() => this.lista.itens().map((item): Produto => ({ ...item, quantidade: 0 })));

  /**
   * The departments on this list, as a filter. Skips the first value, because the state may still hold the departments
   * of another list.
   */
  private readonly grupos = toSignal(this.filtroFacade.filtroMinhasListas$.pipe(skip(1)), { initialValue: [SO_TODOS] });
  protected readonly filtros = computed(() => {
    const [departamentos] = this.grupos();
    return departamentos ? [marcarSomente(departamentos, String(this.lista.departamentoId()))] : [];
  });

  constructor() {
    // If the customer has removed the last product of a department from the list, show all departments again.
    effect(() => {
      if (this.lista.isCompleta() && !this.lista.itens().length) untracked(() => this.mostrarTodos());
    });
  }

  ionViewWillEnter(): void {
    this.lista.abrir();
    if (this.lista.id) this.filtroFacade.getFiltroMinhasLista(this.lista.id);
  }

  protected handleAddListClick(produto: Produto): void {
    this.optionsService.listOptions(produto, this.lista.id);
  }

  protected externalFilterClick({ value }: FiltroOpcao): void {
    this.lista.carregar(Number.parseInt(value, 10));
  }

  /**
   * Shows the products of all departments. Also called when the customer presses "Adicionar produtos", because the new
   * products may belong to other departments than the chosen one.
   */
  protected mostrarTodos(): void {
    if (this.lista.departamentoId()) this.lista.carregar(0);
  }
}
