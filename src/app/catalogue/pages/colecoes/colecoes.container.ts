/*
 * Connects the page of all collections to the state. The constructor requests banners and
 * collections, the facades' streams become signals, and the template hands these to
 * `ColecoesComponent`. Its events come back here as a retry, a navigation or a call to the listing
 * service.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { ColecoesComponent } from '@app/catalogue/pages/colecoes/colecoes.component';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ColecaoFacade } from '@app/state/catalogue-customer/colecao/colecao.facade';

/**
 * `colecoes` is undefined until the stream emits, and an input's default doesn't apply to a bound
 * undefined, hence the `?? []`.
 */
@Component({
  selector: 'qor-colecoes-container',
  imports: [ColecoesComponent],
  providers: [LISTAGEM_PROVIDERS],
  template: `
    <qor-colecoes
      class="qor-page-content"
      [carousel]="carousel()"
      [colecoes]="colecoes() ?? []"
      [loaded]="loaded()"
      [naoLidas]="naoLidas()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      (tentarDeNovo)="carregar()"
      (showMoreClick)="handleShowMoreClick($event)"
      (produtoChanged)="listagem.setItemCarrinho($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
    />
  `,
})
export class ColecoesContainerComponent {
  private readonly router = inject(Router);
  private readonly bannerFacade = inject(BannerFacade);
  private readonly colecaoFacade = inject(ColecaoFacade);
  protected readonly listagem = inject(ListagemService);

  protected readonly carousel = toSignal(this.bannerFacade.bannersColecoes$);
  protected readonly colecoes = toSignal(this.colecaoFacade.colecoes$);
  protected readonly loaded = toSignal(this.colecaoFacade.loaded$);
  protected readonly naoLidas = toSignal(this.colecaoFacade.hasError$);

  constructor() {
    // Requested once per visit; the retry below repeats only the collections.
    this.bannerFacade.getBannersColecoes();
    this.carregar();
  }

  /**
   * Serves both the first load and the retry button.
   */
  protected carregar(): void {
    this.colecaoFacade.getColecoes();
  }

  /**
   * Takes "id/slug" as the child emits it: "302/sem-gluten" leads to /colecoes/302/sem-gluten.
   */
  protected handleShowMoreClick(colecao: string): void {
    void this.router.navigateByUrl(`/colecoes/${colecao}`);
  }
}
