import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { of, Subscription, switchMap, take } from 'rxjs';
import { type CarrinhoEmOutroCd } from '@app/core/models/carrinho';
import { type DialogOptions, DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** Asks the customer which of two carts to keep. */
@Injectable({ providedIn: 'root' })
export class ManterCarrinhoService {
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly carrinho = toSignal(this.carrinhoFacade.carrinho$);
  private perguntaDeOutroCD = Subscription.EMPTY;

  openDialogManterCarrinho(bebidaAlcoolicaRemovida: boolean): void {
    this.perguntar(
      {
        title: 'Atenção',
        subTitle:
          'Identificamos que já havia um carrinho com alguns produtos. Deseja ver os itens do carrinho antigo ou excluí-lo?',
        buttonConfirmText: 'Ver itens do carrinho antigo',
        buttonCancelText: 'Excluir',
        disabled: true,
        outlivesPage: true,
      },
      async (verItens) => {
        if (verItens) void this.verItensAntigos();
        else this.carrinhoFacade.manterCarrinhoAnonimo();
        await this.dialogService.untilClosed();
        if (bebidaAlcoolicaRemovida) this.openDialogProdutos18MaisRemovidos();
      },
    );
  }

  /**
   * Opens the page that shows the older cart. If the customer goes to another page instead, puts off the choice between
   * the carts.
   */
  private async verItensAntigos(): Promise<void> {
    if (await this.router.navigateByUrl('carrinho-antigo')) return;
    const destino = this.router.currentNavigation()?.extractedUrl.toString() ?? this.router.url;
    if (!destino.startsWith('/carrinho-antigo')) this.carrinhoFacade.adiarEscolha();
  }

  openDialogProdutos18MaisRemovidos(): void {
    this.perguntar({
      title: 'Atenção',
      subTitle: 'Devido sua idade as bebidas alcoólicas foram removidas do carrinho.',
      buttonConfirmText: 'Ok, entendi',
    });
  }

  /**
   * Decides what to do if the customer's cart is in another store:
   * - If the app has just moved the cart to that store, but the store's answer was lost: selects that store.
   * - If another device has moved the cart: selects that store, and tells the customer, because prices differ.
   * - If that store is autonomous, and the customer adds a product in the present store (`isMudanca`): removes the cart
   *   in the autonomous store.
   * - Otherwise asks the customer which cart to keep.
   */
  decidirCarrinhoDeOutroCD(
    { carrinho_id, centro_distribuicao_id, loja_autonoma }: CarrinhoEmOutroCd,
    isMudanca = false,
  ): void {
    const isDestino = centro_distribuicao_id === this.cdFacade.destino();
    if (isDestino || carrinho_id === this.carrinho()?.carrinho_id) {
      this.cdFacade.setCentroDistribuicaoDoCarrinho(centro_distribuicao_id);
      if (!isDestino) this.dizerQueMudou();
    } else if (loja_autonoma && isMudanca) this.carrinhoFacade.removerCarrinho(carrinho_id);
    else this.openDialogManterCarrinhoDeOutroCD();
  }

  /**
   * Tells the customer that the cart has changed, and offers to open the summary page: other pages may show only the
   * cart's total price.
   */
  dizerQueMudou(): void {
    this.perguntar(
      {
        title: 'Seu carrinho mudou!',
        subTitle: 'Confira os produtos e os valores antes de continuar.',
        buttonConfirmText: 'Conferir',
      },
      (conferir) => conferir && void this.router.navigateByUrl('/resumo-compra'),
    );
  }

  /**
   * Asks whether to keep or to delete the customer's cart that belongs to another store. Does nothing if the customer
   * is being asked already, by this dialog or by the page `/carrinho-antigo`.
   */
  private openDialogManterCarrinhoDeOutroCD(): void {
    if (!this.perguntaDeOutroCD.closed || this.router.url.startsWith('/carrinho-antigo')) return;
    this.perguntaDeOutroCD = this.dialogService
      .perguntar({
        title: 'Atenção',
        subTitle: 'Você possui carrinho ativo em outra loja. Deseja manter seu último carrinho? ',
        buttonConfirmText: 'Ver itens do carrinho',
        buttonCancelText: 'Excluir carrinho',
        disabled: true,
        outlivesPage: true,
      })
      .pipe(
        switchMap((verItens) =>
          verItens ? this.router.navigateByUrl('carrinho-antigo') : of(this.excluirCarrinhoDeOutroCD()),
        ),
      )
      .subscribe();
  }

  /**
   * Asks whether to keep or to cancel the open purchase. The customer can't keep both this purchase and the visitor's
   * cart. If the customer keeps the purchase, the app waits until it has ended, and then asks which cart to keep.
   */
  openDialogManterCompraEmProcesso(aoCancelar: () => void): void {
    this.perguntar(
      {
        title: 'Compra não finalizada',
        subTitle: 'Você possui uma outra compra em processo, deseja continuar ou cancelar ela?',
        buttonConfirmText: 'Manter compra em processo',
        buttonCancelText: 'Cancelar compra em processo',
        disabled: true,
        outlivesPage: true,
      },
      (manterCompra) => {
        if (!manterCompra) return aoCancelar();
        this.carrinhoFacade.adiarEscolha();
        void this.router.navigateByUrl('/home');
      },
    );
  }

  openDialogItensDesativadosRemovidos(message: string): void {
    this.perguntar({
      title: message.includes('O produto')
        ? 'Um item foi removido do seu carrinho!'
        : 'Alguns itens foram removidos do carrinho!',
      subTitle: message,
      buttonConfirmText: 'Ok',
    });
  }

  private excluirCarrinhoDeOutroCD(): void {
    this.carrinhoFacade.carrinhoEmOutroCD$
      .pipe(take(1))
      .subscribe((carrinho) => carrinho && this.carrinhoFacade.removerCarrinho(carrinho.carrinho_id));
  }

  private perguntar(options: DialogOptions, onAnswer: (confirmed: boolean) => void = () => undefined) {
    this.dialogService.perguntar(options).subscribe(onAnswer);
  }
}
