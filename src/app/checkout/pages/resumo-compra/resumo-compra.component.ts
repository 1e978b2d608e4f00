/*
 * Shows the summary of the cart before the purchase, on phones and on wide screens. The parent
 * passes in all data as inputs. From these the page derives one state, which tells whether it is
 * waiting, empty, failed or ready, as well as the totals and the notice about the minimum
 * purchase. Payment and changes to the cart go back to the parent as outputs, while links to other
 * steps of the checkout are followed here.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CardDetalhesCobrancaModule } from '@app/checkout/cards/cobranca/card-detalhes-cobranca.module';
import { CardEntregaRetiradaComponent } from '@app/checkout/cards/resumo/card-entrega-retirada.component';
import { CardPerguntasSobreCompraComponent } from '@app/checkout/cards/resumo/card-perguntas-sobre-compra.component';
import { CardResumoProdutosComponent } from '@app/checkout/cards/resumo/card-resumo-produtos.component';
import { ModalResumoProdutosComponent } from '@app/checkout/cards/resumo/modal-resumo-produtos.component';
import { taxaEntrega } from '@app/core/shared/taxa-entrega';
import { totalCompra } from '@app/core/shared/total-compra';
import { ListagemCarrinhoDesktopComponent } from '@app/checkout/pages/resumo-compra/listagem-carrinho-desktop.component';
import { type Carrinho } from '@app/core/models/carrinho';
import { type TaxaServico } from '@app/core/models/compra-em-processo';
import { type Desconto } from '@app/core/models/desconto';
import { type Endereco } from '@app/core/models/endereco';
import { type DepartamentoItens, type MercadoriaCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type Pergunta } from '@app/core/models/pergunta';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';
import { MessageModule } from '@app/core/overlays/message.module';
import { ModalService } from '@app/core/overlays/modal.service';
import { avisoCompraMinima } from '@app/core/shared/compra-minima';
import { type BreadcrumbItem } from '@app/ui-kit/breadcrumb/breadcrumb.component';
import { BreadcrumbModule } from '@app/ui-kit/breadcrumb/breadcrumb.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-resumo-compra',
  imports: [
    BreadcrumbModule,
    ButtonsModule,
    CardDetalhesCobrancaModule,
    CardEntregaRetiradaComponent,
    CardPerguntasSobreCompraComponent,
    CardResumoProdutosComponent,
    EmptyModule,
    ListagemCarrinhoDesktopComponent,
    MessageModule,
    NaoLidoComponent,
    ScreenTitleModule,
    SkeletonModule,
  ],
  templateUrl: './resumo-compra.component.html',
  styleUrl: './resumo-compra.component.scss',
})
export class ResumoCompraComponent {
  private readonly router = inject(Router);
  private readonly modalService = inject(ModalService);

  /**
   * With no inputs set at all, the page counts as read and empty, because `lido` and `completo`
   * start as true and there are no products. A parent that is still loading must pass false for
   * `lido`.
   */
  readonly isDesktop = input(false, { transform: booleanAttribute });
  readonly compraProdutos = input<ProdutoCompra[]>([]);
  readonly perguntas = input<Pergunta[]>([]);
  readonly temRespostas = input(false, { transform: booleanAttribute });
  readonly endereco = input<Endereco | null>();
  readonly lojaSemEntrega = input('');
  readonly tipoEntrega = input<TipoEntrega | null>(null);
  readonly horario = input<Horario | null>();
  readonly isRetirada = input(false, { transform: booleanAttribute });
  readonly descontos = input<Desconto[]>([]);
  readonly totalDescontos = input(0);
  readonly isLojaAutonoma = input(false, { transform: booleanAttribute });
  readonly taxaServico = input<TaxaServico | null>();
  readonly loading = input(false, { transform: booleanAttribute });
  /** True if the cart was read successfully. Until then, the products on the page may be out of date. */
  readonly lido = input(true, { transform: booleanAttribute });
  /** True if reading the cart has failed. During the first reading, both `lido` and `naoLido` are false. */
  readonly naoLido = input(false, { transform: booleanAttribute });
  /** True once addresses, questions and discounts were read. */
  readonly completo = input(true, { transform: booleanAttribute });
  /** All inputs from here on are used only on wide screens. */
  readonly carrinho = input<Carrinho | null>();
  readonly itensDepartamento = input<DepartamentoItens[]>([]);
  readonly combosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();
  readonly breadcrumbs = input<BreadcrumbItem[]>([]);

  /**
   * The parent has to act on these events; nothing in this class changes the cart or starts the
   * payment.
   */
  readonly tentarDeNovo = output();
  readonly voltarClick = output();
  readonly realizarPagamento = output();
  readonly deleteItemClick = output<number>();
  readonly produtoChanged = output<ProdutoAlterado>();
  readonly deleteCarrinhoClick = output<number>();
  readonly breadCrumbClick = output<string>();

  /** `lendo`: the page still waits for the store. `naoLido`: the cart can't be read, and the page has no products. */
  protected readonly estado = computed((): 'lendo' | 'vazio' | 'naoLido' | 'pronto' => {
    // Products come before the flags about reading. If the cart was read once and a later reading
    // fails, its products stay on the page instead of an error. With two products and `completo`
    // false, the result is 'lendo'; once `completo` is true, it is 'pronto'.
    if (this.compraProdutos().length) return this.completo() ? 'pronto' : 'lendo';
    // No products means an empty cart only after a successful reading. Without this order, the
    // customer would be told that the cart is empty while it is still being read.
    if (this.lido()) return 'vazio';
    // For example, no products with `lido` false and `naoLido` true gives 'naoLido'; with both
    // false, the first reading is still running, which gives 'lendo'.
    return this.naoLido() ? 'naoLido' : 'lendo';
  });
  /**
   * Has one key for each value of `estado`, so a new state needs a text here too. The two states
   * without a problem to report have an empty text.
   */
  protected readonly avisos = {
    lendo: '',
    vazio: 'Seu carrinho está vazio.',
    naoLido: 'Não foi possível carregar o carrinho.',
    pronto: '',
  };
  /**
   * Notice about the minimum purchase, or an empty string if there is nothing to say.
   */
  protected readonly falta = computed(() => {
    const carrinho = this.carrinho();
    // Without products there is no notice, even if a cart exists: the text for the empty cart
    // already covers that case. The cart itself is also missing until the parent passes it in.
    return carrinho && this.compraProdutos().length ? avisoCompraMinima(carrinho) : '';
  });
  /**
   * The name without `this` is the imported function, not this field, so the call doesn't refer to
   * itself. The total is worked out again only when the products change.
   */
  protected readonly totalCompra = computed(() => totalCompra(this.compraProdutos()));
  /**
   * Follows the chosen delivery type, and is also computed while that is still null.
   */
  protected readonly taxaEntrega = computed(() => taxaEntrega(this.tipoEntrega()));

  protected continuarComprando(): void {
    void this.router.navigateByUrl('/loja');
  }

  protected verItens(): void {
    // The modal gets the products as they are at this moment; a later change to the cart isn't
    // passed on to it. If no modal is returned, nothing is set.
    this.modalService.openModal(ModalResumoProdutosComponent)?.setInput('produtos', this.compraProdutos());
  }

  protected handleClickAlterarEndereco(): void {
    // The flag ends up in the URL as the text "true", so the next page must read it as a string.
    void this.router.navigate(['/entrega-retirada'], { queryParams: { isFromResumoCompra: true } });
  }

  protected handleClickAlterarTipoEntrega(): void {
    void this.router.navigateByUrl('/entrega-retirada/alterar-entrega-retirada');
  }

  protected handleClickPerguntas(): void {
    // The last segment selects the questions that belong before the purchase. The questions page
    // then saves the answers without the id of a purchase, which doesn't exist yet.
    void this.router.navigateByUrl('/resumo-compra/perguntas/pagamento');
  }
}
