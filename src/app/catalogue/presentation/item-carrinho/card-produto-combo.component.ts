import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { escape } from 'es-toolkit';
import { filter } from 'rxjs';
import { CardProdutoBaseDirective } from '@app/catalogue/presentation/card-produto/card-produto-base.directive';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CardProdutoListaComponent } from '@app/catalogue/presentation/item-carrinho/card-produto-lista.component';
import { TagComponent } from '@app/catalogue/presentation/tag/tag.component';
import { type Combo } from '@app/core/models/combo';
import { type AtualizacaoItemCarrinho, type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { DialogService } from '@app/core/overlays/dialog.service';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { combos, itens } from '@app/core/shared/unidades';
import { SpinModule } from '@app/ui-kit/spin/spin.module';

/** A combo in the cart also has these three fields, which come from its line in the cart. */
type ComboDoCartao = Combo & { item_id?: number; quantidade?: number; tipo?: number };

/** A combo: several products that are cheaper when bought together. */
@Component({
  selector: 'qor-card-produto-combo',
  imports: [CardProdutoListaComponent, SpinModule, TagComponent],
  templateUrl: './card-produto-combo.component.html',
  styleUrl: './card-produto-combo.component.scss',
})
export class CardProdutoComboComponent extends CardProdutoBaseDirective {
  private readonly dialogService = inject(DialogService);

  /** True on a product's page, where the card also shows how much the combo saves. False in the cart. */
  readonly showResume = input(false, { transform: booleanAttribute });
  readonly showTagOferta = input(true, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });
  readonly editable = input(true, { transform: booleanAttribute });
  /** The cart's lines that contain a combo, by `oferta_id`. */
  readonly combosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly isDesktop = input(false, { transform: booleanAttribute });

  readonly deleteItemClick = output<number>();

  protected readonly dinheiro = dinheiro;
  private readonly doCarrinho = computed(() => this.combosNoCarrinho()?.[this.combo()?.oferta_id ?? 0]);
  protected readonly quantidade = computed(
    () => this.doCarrinho()?.quantidade || (this.combo() as ComboDoCartao | undefined)?.quantidade || 0,
  );
  /** In the cart, the price times the quantity. On a product's page, the price of one combo. */
  protected readonly total = computed(() =>
    dinheiro((this.combo()?.preco_oferta ?? 0) * (this.showResume() ? 1 : this.quantidade() || 1)),
  );
  protected readonly valorDiferenca = computed(() => {
    const { preco_antigo = 0, preco_oferta = 0 } = this.combo() ?? {};
    return dinheiro(preco_antigo - preco_oferta);
  });
  protected readonly quantidadeItens = computed(() => itens(this.combo()?.quantidade_itens ?? 0));
  protected readonly limite = computed(() => combos(this.combo()?.quantidade_maxima ?? 0));

  override get id(): number {
    const combo = this.combo() as ComboDoCartao | undefined;
    return combo?.item_id || this.doCarrinho()?.item_id || combo?.oferta_id || 0;
  }

  /** The customer's notes on the products of the combo, by `produto_id`. */
  override get observacao(): AtualizacaoItemCarrinho['observacao'] {
    const observacao = this.doCarrinho()?.observacao;
    return observacao ? (JSON.parse(observacao) as Record<number, string>) : {};
  }

  protected handleProdutoAlterado({ event, produto }: ProdutoAlterado): void {
    if (event.type !== 'changeObservacao' || !produto?.produto_id) return;
    const observacao = {
      ...(this.observacao as Record<number, string>),
      [produto.produto_id]: String(produto.observacao ?? ''),
    };
    this.produtoChanged.emit({
      event,
      quantity: this.quantidade(),
      produto: { ...this.getProduto(), produto_id: undefined, item_id: this.id, observacao },
    });
  }

  protected handleDeleteItemClick(): void {
    const combo = this.combo() as ComboDoCartao | undefined;
    this.dialogService
      .perguntar({
        title: 'Deseja realmente remover o item?',
        subTitle: escape(combo?.nome ?? ''),
        buttonCancelText: 'Cancelar',
        buttonConfirmText: 'Sim',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.deleteItemClick.emit(combo?.item_id ?? 0));
  }
}
