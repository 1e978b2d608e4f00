/*
 * Asks the store for a recipe's ingredients, waits for the answer to that request, and hands
 * refused items to the replacement dialog. If something got into the cart, the customer is asked
 * whether to finish, and a yes leads to `carrinho`. A `false` at either point ends the chain
 * quietly.
 */
import { type DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, first, map, type Observable, of, type Subscription, switchMap, tap } from 'rxjs';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { IngredienteReceitaFacade } from '@app/state/catalogue-customer/ingredientes-receita/ingrediente-receita.facade';

/** Puts all that a recipe needs into the cart, and leads the customer on to it. */
@Injectable({ providedIn: 'root' })
export class ComprarIngredientesService {
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly substituirProdutoService = inject(SubstituirProdutoService);
  private readonly ingredienteFacade = inject(IngredienteReceitaFacade);

  /**
   * Shared by all pages, since the service is a singleton.
   */
  private compra?: Subscription;

  /** What follows the store's answer lives as long as the page. There is one answer for all: the last press waits. */
  comprar(listaId: number, pagina: DestroyRef): void {
    // Leaves the running wait untouched and sends nothing.
    if (this.compraEmProcessoService.temCompraEmProcesso) return;
    // Comes before the new request, so that the former wait can't take the new answer as its own.
    this.compra?.unsubscribe();
    this.ingredienteFacade.comprarIngredientes(listaId); // forgets the former answer
    // An empty array also counts as an answer, as `Boolean([])` is true; only null or undefined in
    // both fields keeps the wait going.
    this.compra = this.ingredienteFacade.itensAtualizadosENaoAtualizados$
      .pipe(
        first(({ itensAtualizado, itensNaoAtualizados }) => Boolean(itensAtualizado ?? itensNaoAtualizados)),
        switchMap(({ itensAtualizado, itensNaoAtualizados }) =>
          itensNaoAtualizados?.length
            ? this.substituir(itensNaoAtualizados, Boolean(itensAtualizado?.length))
            : of(true),
        ),
        filter((entrouAlgo) => entrouAlgo),
        switchMap(() => this.oferecerFinalizarCompra()),
        filter((finalizar) => finalizar),
        takeUntilDestroyed(pagina),
      )
      .subscribe(() => void this.router.navigateByUrl('carrinho'));
  }

  /** Tells in the end whether the cart has got anything. */
  private substituir(itens: ItemNaoAtualizado[], entrouAlgo: boolean): Observable<boolean> {
    this.substituirProdutoService.openSubstituirProdutos(itens, entrouAlgo);
    // The flag is cleared once seen, so that the next purchase doesn't find it set. `entrouAlgo`
    // is read only now, after the replacements.
    return this.substituirProdutoService.finalizouSubstituirProduto$.pipe(
      first(Boolean),
      tap(() => this.substituirProdutoService.limparFinalizarSubstituirProdutos()),
      map(() => this.substituirProdutoService.entrouAlgo),
    );
  }

  private oferecerFinalizarCompra(): Observable<boolean> {
    // `unsubscribe` runs when the wait is dropped before it completes, as when the page is
    // destroyed, and takes the question off the screen.
    return this.dialogService
      .perguntar({
        title: 'Ingredientes adicionados ao carrinho!',
        subTitle: 'Os ingredientes foram adicionados ao carrinho. Finalize sua compra!',
        buttonConfirmText: 'Finalizar compra',
      })
      .pipe(tap({ unsubscribe: () => void this.dialogService.clearDialog() }));
  }
}
