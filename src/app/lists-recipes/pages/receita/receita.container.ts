import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { filter } from 'rxjs';
import { type Receita } from '@app/core/models/receita';
import { ReceitaComponent } from '@app/lists-recipes/pages/receita/receita.component';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { IngredienteReceitaFacade } from '@app/state/catalogue-customer/ingredientes-receita/ingrediente-receita.facade';
import { ReceitasFacade } from '@app/state/catalogue-customer/receitas/receitas.facade';

@Component({
  selector: 'qor-receita-container',
  imports: [ReceitaComponent],
  template: `
    <qor-receita
      class="qor-page-content"
      [receita]="receita()"
      [isLoading]="!naoLida()"
      (tentarDeNovo)="carregar()"
      (goToListaIngredientes)="handleGoToListaIngredientes($event)"
      (goToComprarIngredientes)="handleGoToComprarIngredientes($event)"
    />
  `,
})
export class ReceitaContainerComponent {
  private readonly router = inject(Router);
  private readonly receitasFacade = inject(ReceitasFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly ingredienteFacade = inject(IngredienteReceitaFacade);

  private readonly id = Number(inject(ActivatedRoute).snapshot.paramMap.get('id'));

  /** Skips other recipes, because the state may hold the recipe of another page. */
  protected readonly receita = toSignal(
    this.receitasFacade.receita$.pipe(filter((receita): receita is Receita => Number(receita.id) === this.id)),
  );
  protected readonly naoLida = toSignal(this.receitasFacade.hasError$, { initialValue: false });

  ionViewWillEnter(): void {
    this.carregar();
  }

  protected carregar(): void {
    this.receitasFacade.getReceita(this.id);
  }

  protected handleGoToListaIngredientes({ id, lista_id }: Receita): void {
    void this.router.navigate(['receita', id, 'ingredientes', lista_id]);
  }

  protected handleGoToComprarIngredientes({ lista_id }: Receita): void {
    // If there is an unpaid purchase, `temCompraEmProcesso` also opens a dialog about it.
    if (this.compraEmProcessoService.temCompraEmProcesso) return;
    this.ingredienteFacade.comprarIngredientes(lista_id);
  }
}
