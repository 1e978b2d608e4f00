import { Component, inject, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, take } from 'rxjs';
import { EscolhasPendentes } from '@app/catalogue/presentation/filtro/escolhas-pendentes';
import { FiltroComponent } from '@app/catalogue/presentation/filtro/filtro.component';
import { type Filtro } from '@app/core/models/filtro';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { RouterTransition } from '@app/core/models/tabelas/router-transition';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';

/** Lets the customer edit a copy of the active listing's filters. "Aplicar" applies the copy to the listing. */
@Component({
  selector: 'qor-filtro-container',
  imports: [FiltroComponent],
  template: `
    <qor-filtro
      [filters]="filtros()"
      (filtersChange)="escolher($event)"
      (clear)="limparFiltro()"
      (confirm)="confirm()"
      (closeFilter)="fecharFiltro()"
    />
  `,
  styles: `
    :host {
      display: block;
      height: 100%;
      contain: layout; /* keeps the title bar, which has a fixed position, inside a modal */
      background: var(--qor-color-app-background-main);
    }
  `,
  host: { 'router-transition-type': RouterTransition.BackInUp },
})
export class FiltroContainerComponent {
  private readonly goBackService = inject(GoBackService);
  private readonly filtroFacade = inject(FiltroFacade);
  private readonly dialogService = inject(DialogService);

  /** Emits whenever the filters close, even if the customer hasn't pressed "Aplicar". */
  readonly filtroAplicado = output();

  /** Whether the app goes back a page when the filters close. False if a modal shows the filters. */
  navegacaoConfirma = true;

  protected readonly filtros = signal<Filtro[]>([]);
  private readonly escolhas = new EscolhasPendentes();
  /** True once the filters begin to close: presses during the closing animation are ignored. */
  private fechou = false;

  constructor() {
    // Filters from the server may arrive after the customer has already checked options: keep the customer's choices.
    this.filtroFacade.filtroAtivo$
      .pipe(takeUntilDestroyed())
      .subscribe((filtros) => this.filtros.set(filtros.map((filtro) => this.escolhas.manterEm(filtro))));
  }

  protected escolher(filtros: Filtro[]): void {
    filtros.forEach((filtro, at) => this.escolhas.anotar(this.filtros()[at], filtro));
    this.filtros.set(filtros);
  }

  protected limparFiltro(): void {
    this.dialogService
      .perguntar({
        title: 'Limpar filtros aplicados?',
        buttonConfirmText: 'Sim',
        buttonCancelText: 'Não',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.desmarcarTodosOsFiltros());
  }

  /** Unchecks all options, except those with the value 0, such as "Todos". */
  protected desmarcarTodosOsFiltros(): void {
    this.escolher(
      this.filtros().map((filtro) =>
        filtro.type === FiltroTipo.INTERNAL
          ? {
              ...filtro,
              options: filtro.options.map((option) => ({ ...option, checked: String(option.value) === '0' })),
            }
          : filtro,
      ),
    );
  }

  protected confirm(): void {
    if (this.fechou) return;
    this.filtroFacade.filtroAtivoPagina$.pipe(take(1)).subscribe((pagina) => {
      if (pagina) this.filtroFacade.aplicarFiltro(this.filtros(), pagina);
      this.fecharFiltro();
    });
  }

  protected fecharFiltro(): void {
    if (this.fechou) return;
    this.fechou = true;
    if (this.navegacaoConfirma) this.goBackService.goBack();
    this.filtroAplicado.emit();
  }
}
