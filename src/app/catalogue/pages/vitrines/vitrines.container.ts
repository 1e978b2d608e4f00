/*
 * Turns the id in the route into a showcase, and the showcase into its products. Two loads follow
 * each other: the facade supplies the showcases, and once the one with this id is there, the
 * page's store is asked for its products. The loading and error signals follow that order: without
 * a showcase they describe the first load, afterwards the second. The desktop list and the other
 * list get the same products and send their events to the same handlers.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { dequal } from 'dequal/lite';
import { distinctUntilChanged, filter, map, switchMap, take } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { ListaProdutosDesktopComponent } from '@app/catalogue/presentation/listagem-desktop/lista-produtos-desktop.component';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type VitrineDedicada } from '@app/core/models/vitrine-dedicada';
import { BreadcrumbStore } from '@app/shell/breadcrumb/breadcrumb.store';
import { RequestStatus } from '@app/state/base/request-status';
import { ProdutosVitrineDedicadaStore } from '@app/state/catalogue-customer/produtos/produtos-vitrine-dedicada.store';
import { VitrineDedicadaFacade } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.facade';

/** The page of a showcase (`vitrine`), which has products that the store has selected. */
@Component({
  selector: 'qor-vitrines-container',
  imports: [ListaProdutosComponent, ListaProdutosDesktopComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosVitrineDedicadaStore],
  template: `
    @if (isDesktop) {
      <qor-lista-produtos-desktop
        class="qor-page-content"
        [products]="produtos()"
        [loading]="!loaded()"
        [naoLidos]="naoLidos()"
        [breadcrumbs]="breadcrumbs() ?? []"
        [aviseMeEnviados]="listagem.aviseMeEnviados()"
        [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
        (breadCrumbClick)="onBreadCrumbClick($event)"
        (tentarDeNovo)="tentarDeNovo()"
        (produtoChanged)="listagem.setItemCarrinho($event)"
        (aviseMeClick)="listagem.aviseMe($event)"
        (addListClick)="listagem.adicionarNaLista($event)"
      />
    } @else {
      <qor-lista-produtos
        class="qor-page-content qor-vitrines"
        scrollSelector=".qor-page-content.qor-vitrines"
        [title]="vitrineTitle()"
        [products]="produtos()"
        [loaded]="loaded()"
        [naoLidos]="naoLidos()"
        [aviseMeEnviados]="listagem.aviseMeEnviados()"
        [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
        (tentarDeNovo)="tentarDeNovo()"
        (produtoChanged)="listagem.setItemCarrinho($event)"
        (aviseMeClick)="listagem.aviseMe($event)"
        (addListClick)="listagem.adicionarNaLista($event)"
      />
    }
  `,
})
export class VitrinesContainerComponent {
  private readonly router = inject(Router);
  private readonly vitrinesFacade = inject(VitrineDedicadaFacade);
  private readonly produtosStore = inject(ProdutosVitrineDedicadaStore);
  protected readonly listagem = inject(ListagemService);

  /**
   * A plain value read once, so the page keeps the layout it was created with.
   */
  protected readonly isDesktop = inject(LayoutUtilsService).isDesktop();
  protected readonly breadcrumbs = toSignal(inject(BreadcrumbStore).breadcrumbs$);
  private readonly storeLoaded = toSignal(this.produtosStore.loaded$);
  private readonly vitrinesLoaded = toSignal(this.vitrinesFacade.isLoaded$);

  /**
   * `paramMap` emits again if the router reuses this page for another showcase, and all that is
   * derived from the id follows. A missing id becomes 0, because `Number(null)` is 0, and an id
   * that isn't numeric becomes NaN.
   */
  private readonly id$ = inject(ActivatedRoute).paramMap.pipe(map((params) => Number(params.get('id'))));
  /**
   * `switchMap` leaves the lookup of the former id, so a late change to that showcase can't
   * replace the current one. The stream stays open and emits again when the showcase arrives in
   * the state, which the constructor relies on.
   */
  private readonly vitrine$ = this.id$.pipe(switchMap((id) => this.vitrinesFacade.getVitrineById(id)));
  private readonly vitrine = toSignal(this.vitrine$);
  protected readonly vitrineTitle = computed(() => this.vitrine()?.descricao ?? '');
  protected readonly produtos = toSignal(this.id$.pipe(switchMap((id) => this.produtosStore.produtos$(id))));
  /** True once the products have loaded, or once it is known that the store has no showcase with this id. */
  protected readonly loaded = computed(() => (this.vitrine() ? this.storeLoaded() : this.vitrinesLoaded()));

  /**
   * Only ERROR counts as a failure. A load that is still running, or hasn't begun, gives false.
   */
  private readonly produtosNaoLidos = toSignal(
    this.produtosStore.status$.pipe(map((status) => status === RequestStatus.ERROR)),
  );
  private readonly vitrinesNaoLidas = toSignal(this.vitrinesFacade.hasError$);
  /**
   * Reports the failure of the load that the page depends on at the moment. If the showcases can't
   * be read and this one is unknown, that error shows. Once the showcase is known, a failed reload
   * of the showcases no longer matters here, and the status of the products decides.
   */
  protected readonly naoLidos = computed(() => (this.vitrine() ? this.produtosNaoLidos() : this.vitrinesNaoLidas()));

  /**
   * Both subscriptions are made here because `takeUntilDestroyed()` without an argument needs an
   * injection context. The first one looks at the state once per id. Without `take(1)`, each later
   * emission that still lacks the showcase would request all showcases again, which might never
   * end for an id that doesn't exist.
   */
  constructor() {
    // Load the showcases only if the state doesn't have this showcase. Otherwise the home page, which stays open
    // beneath this page, would load the products of all its showcases again.
    this.id$
      .pipe(
        switchMap((id) => this.vitrinesFacade.getVitrineById(id).pipe(take(1))),
        filter((vitrine) => !vitrine),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.vitrinesFacade.getVitrines());
    // Asks for the products as soon as the showcase is known, whether it was in the state already
    // or has come with the load above. The store's `getVitrineById` takes the whole showcase,
    // unlike the facade's method of the same name, which looks one up by its id.
    this.vitrine$
      .pipe(
        filter((vitrine) => vitrine !== undefined),
        distinctUntilChanged<VitrineDedicada>(dequal), // reloading all showcases emits an equal copy of this showcase
        takeUntilDestroyed(),
      )
      .subscribe((vitrine) => this.produtosStore.getVitrineById({ vitrine }));
  }

  /**
   * Repeats the load that the page lacks. With a showcase, it calls the store directly, since
   * `distinctUntilChanged` in the constructor would swallow an equal showcase. Without one, it
   * loads the showcases, and the subscription in the constructor then requests the products.
   */
  protected tentarDeNovo(): void {
    const vitrine = this.vitrine();
    if (vitrine) this.produtosStore.getVitrineById({ vitrine });
    else this.vitrinesFacade.getVitrines();
  }

  protected onBreadCrumbClick(link: string): void {
    void this.router.navigateByUrl(link);
  }
}
