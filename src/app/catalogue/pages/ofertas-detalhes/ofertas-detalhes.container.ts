/*
 * Loads the filters of the offers first and the products of one offer afterwards. The constructor
 * registers the page with `FiltrosDaPagina`, waits for the first set of filters, writes their
 * default options into the shared `query` and then sets `filtrosProntos`. From then on, the
 * offer's id and `query` together form the request to `ProdutosOfertasStore`. The template reads
 * the results as signals and sends further pages and retries straight to the store.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { filter, switchMap, take } from 'rxjs';
import { acompanhar } from '@app/catalogue/listagem/acompanhar';
import { FiltrosDaPagina } from '@app/catalogue/listagem/filtros-da-pagina';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { comInicio, comOpcaoTodos, isOrdem } from '@app/catalogue/listagem/opcoes';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { type Filtro } from '@app/core/models/filtro';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { ProdutosOfertasStore } from '@app/state/catalogue-customer/produtos/produtos-ofertas.store';

/** The products of one offer. */
@Component({
  selector: 'qor-ofertas-detalhes-container',
  imports: [ListaProdutosComponent],
  providers: [LISTAGEM_PROVIDERS, FiltrosDaPagina, ProdutosOfertasStore],
  template: `
    <qor-lista-produtos
      class="qor-page-content qor-ofertas"
      title="Ofertas"
      scrollSelector=".qor-page-content.qor-ofertas"
      [filters]="filtros()"
      [products]="produtosOferta()"
      [loaded]="loaded()"
      [naoLidos]="naoLidos()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      (externalFilterClick)="filtrosDaPagina.marcar($event)"
      (filterClick)="filtrosDaPagina.abrir()"
      (loadMore)="produtosStore.nextPage()"
      (tentarDeNovo)="produtosStore.tentarDeNovo()"
      (produtoChanged)="listagem.setItemCarrinho($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
    />
  `,
})
export class OfertasDetalhesContainerComponent {
  private readonly filtroFacade = inject(FiltroFacade);
  protected readonly produtosStore = inject(ProdutosOfertasStore);
  protected readonly filtrosDaPagina = inject(FiltrosDaPagina);
  protected readonly listagem = inject(ListagemService);

  /**
   * `Number(null)` is 0, so the route without an `id` asks for offer 0.
   */
  private readonly idOferta = Number(inject(ActivatedRoute).snapshot.paramMap.get('id'));
  protected readonly produtosOferta = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  protected readonly naoLidos = toSignal(this.produtosStore.naoLidos$);
  protected readonly filtros = this.filtrosDaPagina.grupos;
  /**
   * True once the request for the filters has ended, even if it failed. The request for the products waits for this,
   * because it contains the default options of the filters.
   */
  private readonly filtrosProntos = signal(false);

  /** The usual sort orders, except that they compare the price in the offer instead of the product's normal price. */
  private readonly filtroOrdenacao = comInicio({
    ...this.filtroFacade.filtroOrdenacao,
    options: this.filtroFacade.filtroOrdenacao.options.map((option) => ({
      ...option,
      value: option.value.replace('produto.preco:', 'oferta.preco_oferta:'),
    })),
  });

  constructor() {
    this.filtrosDaPagina.iniciar({
      origem: FiltroOrigem.ofertas,
      ordenacao: this.filtroOrdenacao,
      receber: comTodosSeUnico,
      pedir: () => this.filtroFacade.getFiltrosOfertas(),
    });
    // The facade's filters are read only after it reports them as loaded. `take(1)` ends the
    // subscription after one set, so later changes in the facade can't overwrite what the customer
    // has chosen meanwhile.
    this.filtroFacade.loaded$
      .pipe(
        filter(Boolean),
        switchMap(() => this.filtroFacade.filtrosOfertas$),
        take(1),
        takeUntilDestroyed(),
      )
      .subscribe((guardados) => {
        // Sort groups are taken out first, so that they don't count as filters in the next line.
        const filtros = guardados.filter((grupo) => !isOrdem(grupo));
        const iniciais = filtros.length > 1 ? filtros : [...comTodosSeUnico(filtros), this.filtroOrdenacao];
        // Set before `filtrosProntos`, so that whoever sees the flag also finds the default
        // options in the query.
        this.filtrosDaPagina.query.set(this.filtroFacade.getQueryParams(iniciais));
        this.filtrosProntos.set(true);
      });
    // Yields null until the filters are ready, and after that a new request object for each change
    // of the query.
    acompanhar(
      () => (this.filtrosProntos() ? { id: this.idOferta, filtro: this.filtrosDaPagina.query() } : null),
      (consulta) => this.produtosStore.getOfertasById(consulta),
    );
  }
}

/**
 * Changes the list only if it has exactly one group; an empty list and longer ones are returned
 * untouched. The constant may stand below the class because the constructor uses it only after the
 * whole module has been evaluated.
 */
const comTodosSeUnico = (filtros: Filtro[]): Filtro[] => (filtros.length === 1 ? filtros.map(comOpcaoTodos) : filtros);
