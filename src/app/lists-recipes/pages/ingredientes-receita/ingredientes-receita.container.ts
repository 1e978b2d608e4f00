import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { BehaviorSubject, first, groupBy, map, mergeMap, type Observable, of, Subject, switchMap } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { whileInFront } from '@app/core/device/while-in-front';
import { type Produto } from '@app/core/models/produto';
import { IngredientesReceitaComponent } from '@app/lists-recipes/pages/ingredientes-receita/ingredientes-receita.component';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { IngredienteReceitaFacade } from '@app/state/catalogue-customer/ingredientes-receita/ingrediente-receita.facade';

@Component({
  selector: 'qor-ingredientes-receitas-container',
  imports: [IngredientesReceitaComponent],
  providers: [LISTAGEM_PROVIDERS],
  template: `
    <qor-ingredientes-receita
      class="qor-page-content"
      [products]="produtos()"
      [loaded]="Boolean(produtos())"
      [falhou]="produtos() === null"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      (produtoChanged)="alteracoes.next($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
      (comprarProdutos)="comprarProdutos()"
      (tentarDeNovo)="tentarDeNovo()"
    />
  `,
})
export class IngredientesReceitasContainerComponent {
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly ingredienteFacade = inject(IngredienteReceitaFacade);
  protected readonly listagem = inject(ListagemService);

  private readonly listaId = Number(inject(ActivatedRoute).snapshot.paramMap.get('lista_id'));
  private readonly pedidos$ = new BehaviorSubject<void>(undefined);
  /** Undefined until the answer is there, null when they couldn't be read. */
  protected readonly produtos = signal<Produto[] | null | undefined>(undefined);
  protected readonly Boolean = Boolean;
  protected readonly alteracoes = new Subject<ProdutoAlterado>();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.ingredienteFacade.resetIngredientes());
    this.pedidos$
      .pipe(
        switchMap(() => this.ingredienteFacade.getIngredientes(this.listaId)),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe((produtos) => this.produtos.update((antes) => produtos ?? antes ?? null));

    this.alteracoes
      .pipe(
        groupBy(({ produto }) => produto?.produto_id),
        mergeMap((doProduto$) =>
          doProduto$.pipe(switchMap((alteracao) => (alteracao.quantity ? of(alteracao) : this.retirar(alteracao)))),
        ),
        takeUntilDestroyed(),
      )
      // A removal that was replaced while it waited isn't to be counted on from.
      .subscribe((alteracao) => this.listagem.setItemCarrinho({ ...alteracao, difference: undefined }));
  }

  protected tentarDeNovo(): void {
    this.produtos.set(undefined);
    this.pedidos$.next();
  }

  protected comprarProdutos(): void {
    // Asked first: with a purchase in process the answer has opened a dialog.
    if (this.compraEmProcessoService.temCompraEmProcesso) return;
    this.ingredienteFacade.comprarIngredientes(this.listaId);
  }

  /**
   * The cards show the recipe's quantity for what isn't in the cart: there is no line to take out then. A smaller
   * quantity may still be on its way there.
   */
  private retirar(alteracao: ProdutoAlterado): Observable<ProdutoAlterado> {
    const { produto } = alteracao;
    return this.carrinhoItensFacade.tudoRespondido$.pipe(
      first(Boolean),
      map(() => this.listagem.produtosNoCarrinho()?.[produto?.produto_id ?? 0]?.item_id),
      map((item_id) => ({ ...alteracao, produto: { ...produto, item_id } })),
    );
  }
}
