/*
 * Reads the ingredients of the list named in the route and passes them to the page. One signal,
 * `produtos`, drives the cards, the placeholders and the failure message, so these can't
 * contradict each other. `pedidos$` asks for a reading on creation and again with each
 * `tentarDeNovo`. Buying goes through the facade by the list's id, unless another purchase is
 * still in process.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { BehaviorSubject, switchMap } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { type Produto } from '@app/core/models/produto';
import { whileInFront } from '@app/core/navigation/in-front';
import { IngredientesReceitaComponent } from '@app/lists-recipes/pages/ingredientes-receita/ingredientes-receita.component';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { IngredienteReceitaFacade } from '@app/state/catalogue-customer/ingredientes-receita/ingrediente-receita.facade';

/**
 * `!!produtos()` is true for an empty array too, so a recipe without products counts as loaded and
 * doesn't stay on the placeholders.
 */
@Component({
  selector: 'qor-ingredientes-receitas-container',
  imports: [IngredientesReceitaComponent],
  providers: [LISTAGEM_PROVIDERS],
  template: `
    <qor-ingredientes-receita
      class="qor-page-content"
      [products]="produtos()"
      [loaded]="!!produtos()"
      [naoLidos]="produtos() === null"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      (produtoChanged)="listagem.setItemCarrinho($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
      (comprarProdutos)="comprarProdutos()"
      (tentarDeNovo)="tentarDeNovo()"
    />
  `,
})
export class IngredientesReceitasContainerComponent {
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly ingredienteFacade = inject(IngredienteReceitaFacade);
  protected readonly listagem = inject(ListagemService);

  /**
   * Converted because route parameters are strings. A missing parameter is null, which `Number`
   * turns into 0.
   */
  private readonly listaId = Number(inject(ActivatedRoute).snapshot.paramMap.get('lista_id'));
  private readonly pedidos$ = new BehaviorSubject<void>(undefined);
  /** Undefined while the products load. Null if the products couldn't be loaded. */
  protected readonly produtos = signal<Produto[] | null | undefined>(undefined);

  constructor() {
    // The facade isn't provided by this component and can outlive it, so it is told to reset when
    // the page goes.
    inject(DestroyRef).onDestroy(() => this.ingredienteFacade.resetIngredientes());
    // A result without products doesn't erase those on the page: `antes` is kept if it is an
    // array. On a first reading `antes` is undefined, so the signal becomes null and the failure
    // message appears.
    this.pedidos$
      .pipe(
        switchMap(() => this.ingredienteFacade.getIngredientes(this.listaId)),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe((produtos) => this.produtos.update((antes) => produtos ?? antes ?? null));
  }

  protected tentarDeNovo(): void {
    // Brings the placeholders back in place of the message. It must come before `next`: after it,
    // an answer that arrived synchronously would be overwritten.
    this.produtos.set(undefined);
    this.pedidos$.next();
  }

  protected comprarProdutos(): void {
    // If there is an unpaid purchase, `temCompraEmProcesso` also opens a dialog about it.
    if (this.compraEmProcessoService.temCompraEmProcesso) return;
    // Sends the list's id, not the products held by the page.
    this.ingredienteFacade.comprarIngredientes(this.listaId);
  }
}
