import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { distinctUntilChanged, filter, switchMap } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { comOpcaoTodos, marcarSomente } from '@app/catalogue/listagem/opcoes';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { ProdutosOfertasStore } from '@app/state/catalogue-customer/produtos/produtos-ofertas.store';

/** The products of one offer. */
@Component({
  selector: 'qor-ofertas-detalhes-container',
  imports: [ListaProdutosComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosOfertasStore],
  template: `
    <qor-lista-produtos
      class="qor-page-content qor-ofertas"
      title="Ofertas"
      scrollSelector=".qor-page-content.qor-ofertas"
      [filters]="filtros()"
      [products]="produtosOferta()"
      [loaded]="loaded()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      (externalFilterClick)="externalFilterClick($event)"
      (filterClick)="onFilterClick()"
      (loadMore)="loadMore()"
      (produtoChanged)="listagem.setItemCarrinho($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
    />
  `,
})
export class OfertasDetalhesContainerComponent {
  private readonly filtroFacade = inject(FiltroFacade);
  private readonly produtosStore = inject(ProdutosOfertasStore);
  protected readonly listagem = inject(ListagemService);

  private readonly idOferta = Number(inject(ActivatedRoute).snapshot.paramMap.get('id'));
  protected readonly produtosOferta = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  protected readonly filtros = toSignal(this.filtroFacade.filtrosOfertas$, { initialValue: [] });

  /** Prices are those of the offer. */
  private readonly filtroOrdenacao: Filtro = {
    ...this.filtroFacade.filtroOrdenacao,
    options: this.filtroFacade.filtroOrdenacao.options.map((option) => ({
      ...option,
      value: option.value.replace('produto.preco:', 'oferta.preco_oferta:'),
    })),
  };

  constructor() {
    this.filtroFacade.getFiltrosOfertas();
    this.filtroFacade.loaded$
      .pipe(
        filter(Boolean),
        switchMap(() => this.filtroFacade.filtrosOfertas$),
        distinctUntilChanged(),
        takeUntilDestroyed(),
      )
      .subscribe((filtros) => {
        const isPronto = filtros.length > 1 || filtros[0]?.name === this.filtroOrdenacao.name;
        if (isPronto) this.onChangeFiltro(filtros);
        else this.setFilters(filtros[0]);
      });
    inject(DestroyRef).onDestroy(() => this.filtroFacade.aplicarFiltro([], FiltroOrigem.ofertas));
  }

  protected externalFilterClick({ value }: FiltroOpcao): void {
    this.setFilters(this.filtros()[0], value);
  }

  protected onFilterClick(): void {
    this.filtroFacade.abrirFiltro(FiltroOrigem.ofertas);
  }

  protected loadMore(): void {
    this.produtosStore.nextPage();
  }

  private onChangeFiltro(filtros: Filtro[]): void {
    this.produtosStore.resetState();
    this.produtosStore.getOfertasById({ id: this.idOferta, filtro: this.filtroFacade.getQueryParams(filtros) });
  }

  /** The server's group, if it has one, and the order: what the products are asked for with. */
  private setFilters(filtro?: Filtro, value?: string): void {
    const grupo = filtro && comOpcaoTodos(filtro);
    const grupos = grupo ? [value === undefined ? grupo : marcarSomente(grupo, value)] : [];
    this.filtroFacade.aplicarFiltro([...grupos, this.filtroOrdenacao], FiltroOrigem.ofertas);
  }
}
