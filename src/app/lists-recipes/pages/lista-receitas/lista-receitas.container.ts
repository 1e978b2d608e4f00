import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { type Receita } from '@app/core/models/receita';
import { injectAguardaBanners } from '@app/home-content/banners/aguarda-banners';
import { ListaReceitasComponent } from '@app/lists-recipes/pages/lista-receitas/lista-receitas.component';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ReceitasFacade } from '@app/state/catalogue-customer/receitas/receitas.facade';

@Component({
  selector: 'qor-lista-receitas-container',
  imports: [ListaReceitasComponent],
  template: `
    <qor-lista-receitas
      [receitas]="receitas()"
      [carousel]="carousel()"
      [isLoading]="isAbrindo()"
      [isLoadingMore]="isLoading()"
      [falhou]="falhou()"
      (cardClick)="receitaClick($event)"
      (loadMore)="loadMore()"
      (tentarDeNovo)="abrir()"
    />
  `,
  host: { class: 'qor-page-content qor-lista-receitas' },
})
export class ListaReceitasContainerComponent {
  private readonly bannerFacade = inject(BannerFacade);
  private readonly receitasFacade = inject(ReceitasFacade);

  protected readonly receitas = toSignal(this.receitasFacade.receitas$, { initialValue: [] });
  protected readonly carousel = toSignal(this.bannerFacade.bannersReceitas$, { initialValue: null });
  protected readonly isLoading = toSignal(this.receitasFacade.loadingLista$, { initialValue: false });
  protected readonly falhou = toSignal(this.receitasFacade.listaFalhou$, { initialValue: false });
  private readonly aguardaBanners = injectAguardaBanners();
  private readonly aguardaReceitas = signal(true);
  /** Until the first recipes and the banners are there. */
  protected readonly isAbrindo = computed(() => this.aguardaReceitas() || this.aguardaBanners());

  constructor() {
    this.bannerFacade.getBannersReceitas();
    this.receitasFacade.getReceitas();
    this.receitasFacade.loadingLista$
      .pipe(
        filter((loading) => !loading),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.aguardaReceitas.set(false));
  }

  /** A recipe that was opened by its address has emptied the list. */
  ionViewWillEnter(): void {
    if (!this.isAbrindo() && !this.receitas().length) this.abrir();
  }

  protected abrir(): void {
    this.aguardaReceitas.set(true);
    this.receitasFacade.getReceitas();
  }

  protected receitaClick(receita: Receita): void {
    this.receitasFacade.visualizarReceita(receita);
  }

  protected loadMore(): void {
    if (!this.isLoading()) this.receitasFacade.buscarMais();
  }
}
