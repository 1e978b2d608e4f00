import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { escape } from 'es-toolkit';
import { filter } from 'rxjs';
import { CardProdutoBaseDirective } from '@app/catalogue/presentation/card-produto/card-produto-base.directive';
import { CardProdutoObservacaoComponent } from '@app/catalogue/presentation/item-carrinho/card-produto-observacao.component';
import { TagComponent } from '@app/catalogue/presentation/tag/tag.component';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';
import { DialogService } from '@app/core/overlays/dialog.service';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { QuantidadeUnidadeDiferenteProdutoPipe } from '@app/core/shared/pipes/quantidade-unidade-diferente-produto.pipe';
import { UnidadeDiferentePipe } from '@app/core/shared/pipes/unidade-diferente.pipe';
import { unidades } from '@app/core/shared/unidades';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { SpinModule } from '@app/ui-kit/spin/spin.module';

const unidadeDiferente = new UnidadeDiferentePipe();

/** A line of a cart or of a purchase. */
@Component({
  selector: 'qor-card-produto-lista',
  imports: [
    CardProdutoObservacaoComponent,
    ImageModule,
    QuantidadeUnidadeDiferenteProdutoPipe,
    SpinModule,
    TagComponent,
  ],
  templateUrl: './card-produto-lista.component.html',
  styleUrl: './card-produto-lista.component.scss',
})
export class CardProdutoListaComponent extends CardProdutoBaseDirective {
  private readonly dialogService = inject(DialogService);

  readonly showObservacaoProduto = input(true, { transform: booleanAttribute });
  readonly showIconDelete = input(true, { transform: booleanAttribute });
  readonly showSpin = input(true, { transform: booleanAttribute });
  readonly showTag = input(true, { transform: booleanAttribute });
  /** Shows the quantity as text, for pages on which the customer can't change it. */
  readonly showUnidade = input(false, { transform: booleanAttribute });
  /** True if the product belongs to a combo, and the card is shown inside the combo's card. */
  readonly isCombo = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly isDesktop = input(false, { transform: booleanAttribute });

  /** Emits the id of the line after the customer has confirmed its removal. */
  readonly deleteItemClick = output<number>();

  protected readonly dinheiro = dinheiro;
  protected readonly item = computed((): (Produto & Partial<ItemCarrinho>) | undefined => this.produto());
  protected readonly oferta = computed(() => this.item()?.oferta ?? null);
  /** The products of a combo have no `quantidade`, and are shown as one unit each. */
  protected readonly quantidade = computed(() => this.item()?.quantidade ?? (this.isCombo() ? 1 : 0));
  readonly isBrinde = computed(() => this.item()?.brinde ?? false);
  private readonly isAtacarejo = computed(() => this.oferta()?.tipo_oferta_id === TipoOferta.OFERTA_ATACAREJO);
  /** The smallest quantity with a wholesale price. */
  private readonly faixa = computed(() => {
    const faixas = this.oferta()?.faixas_precos;
    return faixas?.length ? Math.min(...faixas.map(({ quantidade }) => quantidade)) : 1;
  });
  protected readonly exibetagPrecoOfertaAtacarejo = computed(
    () => !this.isAtacarejo() || this.quantidade() >= this.faixa(),
  );

  protected readonly detalheOferta = computed(() => unidades(this.oferta()?.quantidade_minima ?? 0));
  /** What a unit costs. Multiplied by the quantity, this is the line's total. */
  readonly precoUnitario = computed(() => this.item()?.preco ?? 0);
  /** What a unit costs without the offer: the same as `precoUnitario` if no offer lowers the price. */
  protected readonly precoSemOferta = computed(() => {
    const antigo = (this.isAtacarejo() && this.item()?.preco_base) || this.oferta()?.preco_antigo;
    return Math.max(antigo ?? 0, this.precoUnitario());
  });
  readonly produtoPrecoSemOferta = computed(() => dinheiro(this.precoSemOferta() * this.quantidade()));
  protected readonly produtoPreco = computed(() => {
    const oferta = this.oferta();
    if (this.isCombo() && oferta) return dinheiro(oferta.preco_oferta * (oferta.quantidade_minima ?? 0));
    return this.isBrinde() ? 'Brinde' : dinheiro(this.precoUnitario() * this.quantidade());
  });
  protected readonly unidade = computed(() => {
    const item = this.item();
    return item?.possui_unidade_diferente
      ? unidadeDiferente.transform(item.quantidade_unidade_diferente)
      : item?.unidade_sigla.toLowerCase();
  });
  protected readonly quantidadeTexto = computed(() => {
    const item = this.item();
    const sigla = item?.unidade_sigla.toLowerCase() ?? 'un';
    return sigla === 'un'
      ? unidades(this.quantidade())
      : unidadeDiferente.transform(this.quantidade() * (item?.quantidade_unidade_diferente ?? 1), sigla, true);
  });

  /** Returns the discount, for example "-25%". Empty if there is no price to compare with. */
  getPercentOferta(): string {
    const item = this.item();
    const oferta = item?.em_oferta && this.oferta();
    const referencia = oferta && (this.isAtacarejo() ? (item?.preco_base ?? 0) : oferta.preco_antigo);
    if (!item || !referencia) return '';
    return `${-Math.round((10_000 * (referencia - item.preco)) / referencia) / 100 || 0}%`;
  }

  protected handleDeleteItemClick(): void {
    const item = this.item();
    if (this.disabled() || !item) return;
    this.dialogService
      .perguntar({
        title: 'Deseja realmente remover o item?',
        subTitle: escape(item.descricao),
        buttonCancelText: 'Cancelar',
        buttonConfirmText: 'Sim',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.deleteItemClick.emit(item.item_id ?? 0));
  }

  protected handleChangeObservacao(observacao: string): void {
    this.produtoChanged.emit({
      event: new Event('changeObservacao'),
      quantity: this.quantidade(),
      produto: { ...this.item(), observacao },
    });
  }
}
