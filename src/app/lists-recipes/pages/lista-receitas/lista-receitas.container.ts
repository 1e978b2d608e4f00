/*
 * Joins recipes and banners, which are read through two facades, into the inputs of one page. The
 * constructor starts both readings, and the results come back through the facades' observables,
 * held here as signals. Requests for more recipes, new attempts and presses on a card go to
 * `ReceitasFacade`.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { type Receita } from '@app/core/models/receita';
import { aguardar } from '@app/core/shared/aguardar';
import { ListaReceitasComponent } from '@app/lists-recipes/pages/lista-receitas/lista-receitas.component';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ReceitasFacade } from '@app/state/catalogue-customer/receitas/receitas.facade';

/**
 * The host needs both classes: the grid inside finds its scroll container by them.
 */
@Component({
  selector: 'qor-lista-receitas-container',
  imports: [ListaReceitasComponent],
  template: `
    <qor-lista-receitas
      [receitas]="receitas()"
      [carousel]="carousel()"
      [isLoading]="isAbrindo()"
      [isLoadingMore]="isLoading()"
      [naoLidas]="naoLidas()"
      (cardClick)="receitaClick($event)"
      (loadMore)="loadMore()"
      (tentarDeNovo)="carregar()"
    />
  `,
  host: { class: 'qor-page-content qor-lista-receitas' },
})
export class ListaReceitasContainerComponent {
  private readonly bannerFacade = inject(BannerFacade);
  private readonly receitasFacade = inject(ReceitasFacade);

  protected readonly receitas = toSignal(this.receitasFacade.receitas$, { initialValue: [] });
  /**
   * Null at first, so banners that take longer than the wait still have their placeholder.
   */
  protected readonly carousel = toSignal(this.bannerFacade.bannersReceitas$, { initialValue: null });
  protected readonly isLoading = toSignal(this.receitasFacade.loadingLista$, { initialValue: false });
  protected readonly naoLidas = toSignal(this.receitasFacade.receitasNaoLidas$, { initialValue: false });
  /**
   * True until the banners have loaded, but for 2 s at most. The banners are above the recipes, and would push the
   * recipes down.
   */
  private readonly aguardaBanners = aguardar(this.bannerFacade.bannersReceitas$.pipe(filter(Boolean)), 2000);
  /**
   * With recipes present, a reading is for more of them and doesn't count as opening. After the
   * wait for the banners, a reading gives true with 0 recipes and false with 20, so those 20 stay
   * visible.
   */
  protected readonly isAbrindo = computed(() => this.aguardaBanners() || (this.isLoading() && !this.receitas().length));

  constructor() {
    this.bannerFacade.getBannersReceitas();
    this.carregar();
  }

  /**
   * Used for the first reading and for each new attempt. The banners aren't asked for again.
   */
  protected carregar(): void {
    this.receitasFacade.getReceitas();
  }

  protected receitaClick(receita: Receita): void {
    this.receitasFacade.visualizarReceita(receita);
  }

  protected loadMore(): void {
    this.receitasFacade.buscarMais();
  }
}
