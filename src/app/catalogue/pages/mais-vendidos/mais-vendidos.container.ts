/*
 * Shows the best-selling products, in a desktop or a phone layout. Creating the page starts the
 * request in the store, whose streams for products, loading and failure become signals read by
 * both layouts. Their events end in the same handlers, so a retry or a cart change works alike in
 * either. Only the desktop list has breadcrumbs, and a click on one navigates to its link.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { ListaProdutosDesktopComponent } from '@app/catalogue/presentation/listagem-desktop/lista-produtos-desktop.component';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { BreadcrumbStore } from '@app/shell/breadcrumb/breadcrumb.store';
import { ProdutosMaisVendidosStore } from '@app/state/catalogue-customer/produtos/produtos-mais-vendidos.store';

/**
 * The two lists take the loading state in opposite senses: the desktop one gets `!loaded()`, which
 * is true while `loaded` is still undefined, so it starts out as loading. The store is provided
 * here and therefore belongs to this page alone.
 */
@Component({
  selector: 'qor-mais-vendidos-container',
  imports: [ListaProdutosComponent, ListaProdutosDesktopComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosMaisVendidosStore],
  template: `
    @if (isDesktop) {
      <qor-lista-produtos-desktop
        class="qor-page-content"
        [products]="produtosMaisVendidos()"
        [loading]="!loaded()"
        [naoLidos]="naoLidos()"
        [breadcrumbs]="breadcrumbs()"
        [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
        [aviseMeEnviados]="listagem.aviseMeEnviados()"
        (breadCrumbClick)="onBreadCrumbClick($event)"
        (tentarDeNovo)="tentarDeNovo()"
        (produtoChanged)="listagem.setItemCarrinho($event)"
        (aviseMeClick)="listagem.aviseMe($event)"
        (addListClick)="listagem.adicionarNaLista($event)"
      />
    } @else {
      <qor-lista-produtos
        class="qor-page-content"
        title="Mais Vendidos"
        [products]="produtosMaisVendidos()"
        [loaded]="loaded()"
        [naoLidos]="naoLidos()"
        [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
        [aviseMeEnviados]="listagem.aviseMeEnviados()"
        (tentarDeNovo)="tentarDeNovo()"
        (produtoChanged)="listagem.setItemCarrinho($event)"
        (aviseMeClick)="listagem.aviseMe($event)"
        (addListClick)="listagem.adicionarNaLista($event)"
      />
    }
  `,
})
export class MaisVendidosContainerComponent {
  private readonly router = inject(Router);
  private readonly produtosStore = inject(ProdutosMaisVendidosStore);
  protected readonly listagem = inject(ListagemService);

  /**
   * Read once when the page is created, so a later change of the window's size doesn't swap the
   * layout.
   */
  protected readonly isDesktop = inject(LayoutUtilsService).isDesktop();
  /**
   * The initial empty list gives the desktop layout an array to draw before the first breadcrumbs
   * arrive.
   */
  protected readonly breadcrumbs = toSignal(inject(BreadcrumbStore).breadcrumbs$, { initialValue: [] });
  protected readonly produtosMaisVendidos = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  protected readonly naoLidos = toSignal(this.produtosStore.naoLidos$);

  constructor() {
    // The only place that starts the first load; without this call the signals above would have no
    // request to wait for.
    this.produtosStore.getMaisVendidos();
  }

  protected tentarDeNovo(): void {
    // Leaves it to the store to know what has to be repeated.
    this.produtosStore.tentarDeNovo();
  }

  protected onBreadCrumbClick(link: string): void {
    // Nothing waits for the navigation, so its promise is dropped on purpose with `void`.
    void this.router.navigateByUrl(link);
  }
}
