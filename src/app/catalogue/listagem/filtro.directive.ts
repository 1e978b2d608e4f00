import { DestroyRef, Directive, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { isEqual } from 'es-toolkit';
import { BehaviorSubject, combineLatest, distinctUntilChanged, map } from 'rxjs';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';

/** Base of the listings whose order is chosen with pills: joins it to the filters that the page has. */
@Directive()
export abstract class FiltroDirective {
  protected readonly filtroFacade = inject(FiltroFacade);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly filtroOrdenacao: Filtro = { ...this.filtroFacade.filtroOrdenacao, type: FiltroTipo.EXTERNAL };
  protected readonly ordenacao$ = new BehaviorSubject<FiltroOpcao>({
    label: 'A - Z',
    value: 'produto.descricao:asc',
    checked: true,
    isDefault: true,
  });
  protected readonly filtrosAndOrdenacao$ = new BehaviorSubject<Filtro[]>([]);
  protected readonly filtroQueryParam$ = new BehaviorSubject('');

  /** Once, when the page has made itself the active one. A search starts in the server's order. */
  protected setFiltros(pagina?: 'busca'): void {
    combineLatest([this.ordenacao$, this.filtroFacade.filtroAtivo$])
      .pipe(
        map(([{ value, checked, isDefault }, filtros]) => {
          const isOrdenado = checked && !(isDefault && pagina === 'busca');
          const options = this.filtroOrdenacao.options.map((option) => ({
            ...option,
            checked: Boolean(isOrdenado) && option.value === value,
          }));
          return [...filtros.filter(({ name }) => name !== 'orderby'), { ...this.filtroOrdenacao, options }];
        }),
        distinctUntilChanged(isEqual),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((filtros) => {
        this.filtrosAndOrdenacao$.next(filtros);
        this.filtroQueryParam$.next(this.filtroFacade.getQueryParams(filtros));
      });
  }

  protected externalFilterClick(opcao: FiltroOpcao): void {
    this.ordenacao$.next(opcao);
  }
}
