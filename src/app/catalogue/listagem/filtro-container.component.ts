import { Component, inject, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, take } from 'rxjs';
import { EscolhasPendentes } from '@app/catalogue/presentation/filtro/escolhas-pendentes';
import { FiltroComponent } from '@app/catalogue/presentation/filtro/filtro.component';
import { GoBackService } from '@app/core/device/go-back.service';
import { type Filtro } from '@app/core/models/filtro';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { RouterTransition } from '@app/core/models/tabelas/router-transition';
import { DialogService } from '@app/core/overlays/dialog.service';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';

/** Edits a copy of the active listing's filters; only "Aplicar" gives it back. */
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
      contain: layout; /* The bar at its top keeps inside it, in a modal too. */
      background: var(--qor-color-app-background-main);
    }
  `,
  host: { 'router-transition-type': RouterTransition.BackInUp },
})
export class FiltroContainerComponent {
  private readonly goBackService = inject(GoBackService);
  private readonly filtroFacade = inject(FiltroFacade);
  private readonly dialogService = inject(DialogService);

  readonly filtroAplicado = output();

  /** False where it stands in a modal, which closes instead. */
  navegacaoConfirma = true;

  protected readonly filtros = signal<Filtro[]>([]);
  private readonly escolhas = new EscolhasPendentes();
  /** It takes its time to leave, and a second press still reaches it. */
  private fechou = false;

  constructor() {
    // The server's groups may come after the customer's first choices.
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

  /** Where there is an option for all, it stays. */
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
