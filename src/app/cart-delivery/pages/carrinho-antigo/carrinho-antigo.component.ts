/*
 * Shows the products of an older cart and lets the customer keep or delete it. Deleting needs a
 * yes in a dialog; keeping needs one only if `confirmarEscolha` is true. After that the matching
 * output is emitted and the home page opens. The carts themselves are changed by the parent that
 * listens to the outputs.
 */
import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { filter, type Observable, of } from 'rxjs';
import { ListaProdutosSelecionadosComponent } from '@app/catalogue/presentation/item-carrinho/lista-produtos-selecionados.component';
import { type DepartamentoItens } from '@app/core/models/item-carrinho';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-carrinho-antigo',
  imports: [ButtonsModule, ListaProdutosSelecionadosComponent, ScreenTitleModule],
  templateUrl: './carrinho-antigo.component.html',
  styleUrl: './carrinho-antigo.component.scss',
  host: { class: 'qor-page-frame' },
})
export class CarrinhoAntigoComponent {
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);

  readonly produtos = input<DepartamentoItens[]>([]);
  /**
   * True if the customer has to confirm a press on "Manter Carrinho", because keeping the older cart deletes the cart
   * that was filled before the login.
   */
  readonly confirmarEscolha = input(true, { transform: booleanAttribute });

  readonly excluirCarrinhoClick = output();
  readonly manterCarrinhoClick = output();

  protected excluir(): void {
    this.perguntar('Excluir carrinho', 'Tem certeza que deseja excluir este carrinho?', 'Excluir carrinho').subscribe(
      () => {
        // Emitted before the navigation, because outputs call their listeners synchronously: the
        // parent has noted the answer by the time this page is left.
        this.excluirCarrinhoClick.emit();
        this.irParaHome();
      },
    );
  }

  protected manter(): void {
    const confirmado$ = this.confirmarEscolha()
      ? this.perguntar(
          'Atenção!',
          'Ao manter este carrinho, o seu carrinho feito antes de realizar o login será deletado. Tem certeza que deseja manter este carrinho?',
          'Manter carrinho',
        )
      : of(true);
    // Without a question, `of(true)` emits at once, so both steps run within the same press.
    confirmado$.subscribe(() => {
      this.manterCarrinhoClick.emit();
      this.irParaHome();
    });
  }

  private perguntar(title: string, subTitle: string, buttonConfirmText: string): Observable<boolean> {
    // `filter(Boolean)` drops a refusal. Subscribers therefore run on a yes and needn't test the
    // value; after a "Cancelar" the customer stays on the page.
    return this.dialogService
      .perguntar({
        title,
        subTitle,
        buttonConfirmText,
        buttonCancelText: 'Cancelar',
        disabled: true,
        showCloseButton: false,
      })
      .pipe(filter(Boolean));
  }

  /** Replaces this page in the history: after the choice there is no older cart to come back to. */
  private irParaHome(): void {
    void this.router.navigateByUrl('/home', { replaceUrl: true });
  }
}
