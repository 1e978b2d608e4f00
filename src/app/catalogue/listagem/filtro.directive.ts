/*
 * Links a listing page's template to the page's `FiltrosDaPagina`, which holds the chosen filters.
 * Presses go to that service, and the page reads the results back through its signals.
 */
import { Directive, inject } from '@angular/core';
import { FiltrosDaPagina } from '@app/catalogue/listagem/filtros-da-pagina';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { type FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';

/** Base class of the listing pages that offer the sort order as buttons above the products. */
@Directive()
export abstract class FiltroDirective {
  protected readonly filtroFacade = inject(FiltroFacade);
  protected readonly filtrosDaPagina = inject(FiltrosDaPagina);

  /**
   * A copy, so that the changed `type` doesn't reach the facade's own object. It reads
   * `filtroFacade`, which must therefore be declared above it.
   */
  protected readonly filtroOrdenacao: Filtro = { ...this.filtroFacade.filtroOrdenacao, type: FiltroTipo.EXTERNAL };
  protected readonly filtrosAndOrdenacao = this.filtrosDaPagina.grupos;
  protected readonly filtroQueryParam = this.filtrosDaPagina.query;

  /** Must be called once, in the page's constructor. */
  protected setFiltros(origem: FiltroOrigem, pedir: () => void = () => undefined): void {
    // Without `pedir`, taking over the state requests no filter groups from the server.
    this.filtrosDaPagina.iniciar({ origem, ordenacao: this.filtroOrdenacao, pedir });
  }

  /**
   * An option whose value occurs in the sort order changes that group; any other changes the first
   * external group.
   */
  protected externalFilterClick(opcao: FiltroOpcao): void {
    this.filtrosDaPagina.escolher(opcao);
  }

  protected filterClick(): void {
    this.filtrosDaPagina.abrir();
  }
}
