import { Location } from '@angular/common';
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { skip } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { marcarSomente } from '@app/catalogue/listagem/opcoes';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { whileInFront } from '@app/core/device/while-in-front';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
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
      [falhou]="lista.falhou()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      [produtosNoCarrinho]="lista.quantidades()"
      (produtoChanged)="handleSpinChange($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="handleAddListClick($event)"
      (loadMore)="lista.continuar()"
      (tentarDeNovo)="lista.continuar()"
      (externalFilterClick)="externalFilterClick($event)"
      (adicionarClick)="mostrarTodos()"
    />
  `,
})
export class MinhaListaItensContainerComponent {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly filtroFacade = inject(FiltroFacade);
  private readonly optionsService = inject(MinhaListaOptionsService);
  protected readonly lista = inject(ItensDaListaService);
  protected readonly listagem = inject(ListagemService);

  /** The cards get their quantities apart, so that one lives on, with what is pressed on it, when its own changes. */
  protected readonly produtos = computed(() => this.lista.itens().map((item): Produto => ({ ...item, quantidade: 0 })));

  private readonly departamentos = signal<Filtro | undefined>(SO_TODOS);
  protected readonly filtros = computed(() => {
    const departamentos = this.departamentos();
    return departamentos ? [marcarSomente(departamentos, String(this.lista.departamentoId()))] : [];
  });

  private jaAberta = false;
  /** As the history has it: whoever goes back and forward again finds a new page. */
  private readonly departamentoDeAntes = Number(this.router.currentNavigation()?.extras.state?.['departamento'] ?? 0);

  constructor() {
    // What is there already may be another list's.
    this.filtroFacade.filtroMinhasListas$
      .pipe(skip(1), whileInFront(), takeUntilDestroyed())
      .subscribe(([departamentos]) => this.departamentos.set(departamentos));

    // Taken out one by one, the products of a department leave the rest of the list behind.
    effect(() => {
      if (this.lista.isVazia()) untracked(() => this.mostrarTodos());
    });
  }

  ionViewWillEnter(): void {
    if (!this.lista.id) return;
    if (this.jaAberta) this.lista.retomar();
    else this.lista.carregar(this.departamentoDeAntes);
    this.jaAberta = true;
    this.filtroFacade.getFiltroMinhasLista(this.lista.id);
  }

  protected handleSpinChange(alteracao: ProdutoAlterado): void {
    this.lista.alterar(alteracao, this.lista.quantidadeDe(alteracao.produto?.produto_id));
  }

  protected handleAddListClick(produto: Produto): void {
    this.optionsService.listOptions(produto, this.lista.idNoEndereco);
  }

  protected externalFilterClick({ value }: FiltroOpcao): void {
    this.mostrar(Number.parseInt(value, 10));
  }

  /** Also before products are added: what comes back from there is the whole list. */
  protected mostrarTodos(): void {
    if (this.lista.departamentoId()) this.mostrar(0);
  }

  private mostrar(departamento: number): void {
    const { location } = this;
    location.replaceState(location.path(), '', { ...(location.getState() as object | null), departamento });
    this.lista.carregar(departamento);
  }
}
