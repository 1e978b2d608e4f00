/*
 * Shows the name of one product with a button to remove it from the list, and leaves the removal
 * itself to the parent.
 */
import { Component, input, output } from '@angular/core';
import { type Produto } from '@app/core/models/produto';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

@Component({
  selector: 'qor-minha-lista-options',
  imports: [RippleModule],
  template: `
    <h2>{{ produto()?.descricao }}</h2>
    <div class="qor-divider"></div>
    <button type="button" qorRipple (click)="remover()">
      <i class="icon-delete_outline qor-color-error-main" aria-hidden="true"></i>Remover Produto da Lista
    </button>
  `,
  styles: `
    :host {
      display: block;
      padding: 1.5rem 1rem 1rem;
    }

    h2 {
      margin-bottom: 1rem;
      font-size: 1rem;
      font-weight: 600;
      overflow-wrap: anywhere;
    }

    button {
      display: flex;
      width: 100%;
      min-height: 3rem;
      align-items: center;
      gap: 0.75rem;
    }

    i {
      font-size: 1.25rem;
    }
  `,
})
export class MinhaListaOptionsComponent {
  /**
   * Undefined until the parent sets it; the heading is blank until then.
   */
  readonly produto = input<Produto>();

  readonly removerProduto = output<{ produtoId: number }>();

  /**
   * Emits just the product's id, which is all the parent needs for the removal. A press before the
   * product is set does nothing.
   */
  protected remover(): void {
    const produto = this.produto();
    if (produto) this.removerProduto.emit({ produtoId: produto.produto_id });
  }
}
