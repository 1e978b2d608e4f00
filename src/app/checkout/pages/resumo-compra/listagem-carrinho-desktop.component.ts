/*
 * Shows the cart on wide screens, grouped by department, with a tab to jump to each group. The
 * groups are computed from the inputs, and the only state kept here is the selected tab. Changes
 * to the cart are not made here: they leave as outputs for the parent, and emptying the cart asks
 * the customer first.
 */
import {
  booleanAttribute,
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  output,
  signal,
  viewChildren,
} from '@angular/core';
import { filter } from 'rxjs';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CardProdutoComboComponent } from '@app/catalogue/presentation/item-carrinho/card-produto-combo.component';
import { comboDe } from '@app/catalogue/presentation/item-carrinho/lista-produtos-selecionados.component';
import { CardProdutoListaWideComponent } from '@app/checkout/pages/resumo-compra/card-produto-lista-wide.component';
import { type Carrinho } from '@app/core/models/carrinho';
import { type DepartamentoItens, type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { DialogService } from '@app/core/overlays/dialog.service';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';
import { TouchCarouselModule } from '@app/ui-kit/touch-carousel/touch-carousel.module';

@Component({
  selector: 'qor-listagem-carrinho-desktop',
  imports: [
    CardProdutoComboComponent,
    CardProdutoListaWideComponent,
    EmptyModule,
    NaoLidoComponent,
    TabsModule,
    TouchCarouselModule,
  ],
  templateUrl: './listagem-carrinho-desktop.component.html',
  styleUrl: './listagem-carrinho-desktop.component.scss',
})
export class ListagemCarrinhoDesktopComponent {
  private readonly dialogService = inject(DialogService);

  readonly carrinho = input<Carrinho | null>();
  readonly itensAgrupadosPorDepartamento = input<DepartamentoItens[]>([]);
  readonly combosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();
  /** Tells the customer why the cart shows no products. If empty, the products are shown. */
  readonly semProdutos = input('');
  /** True if the cart couldn't be read. */
  readonly naoLido = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  readonly deleteItemClick = output<number>();
  readonly produtoChanged = output<ProdutoAlterado>();
  readonly deleteCarrinhoClick = output<number>();

  /**
   * selectedClick finds a heading by the index of its tab, so the template must render the
   * headings in the same order as the tabs.
   */
  private readonly cabecalhos = viewChildren<ElementRef<HTMLElement>>('departamento');
  protected readonly selectedIndex = signal(0);
  /**
   * The `as const` keeps the type of 'auto' from widening to string. Swiping is off, so a drag
   * doesn't move the slides.
   */
  protected readonly carrossel = {
    slidesPerView: 'auto' as const,
    spaceBetween: 20,
    allowTouchMove: false,
    rewind: false,
  };
  /**
   * Pairs each item with the result of comboDe. This runs again only when the grouped items
   * change, not each time the template is checked.
   */
  protected readonly grupos = computed(() =>
    this.itensAgrupadosPorDepartamento().map(({ departamento, produtos }) => ({
      departamento,
      itens: produtos.map((item) => ({ item, combo: comboDe(item) })),
    })),
  );

  protected selectedClick(index: number): void {
    this.selectedIndex.set(index);
    // The tab is selected even if no heading has this index; in that case nothing scrolls.
    this.cabecalhos()[index]?.nativeElement.scrollIntoView({ behavior: 'smooth' });
  }

  /**
   * Only a confirmed dialog gets past the filter; a refusal emits nothing. The cart's id is read
   * after the confirmation, not when the dialog opens, and is 0 if there is no cart by then.
   */
  protected onDeleteCarrinho(): void {
    this.dialogService
      .perguntar({
        title: 'Limpar produtos do carrinho',
        subTitle: 'Tem certeza que deseja remover todos os produtos do seu carrinho?',
        buttonCancelText: 'Cancelar',
        buttonConfirmText: 'Limpar carrinho',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.deleteCarrinhoClick.emit(this.carrinho()?.carrinho_id ?? 0));
  }
}
