import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { take } from 'rxjs';
import { type DialogOptions, DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';

/** The questions about two carts of one customer. */
@Injectable({ providedIn: 'root' })
export class ManterCarrinhoService {
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);

  openDialogManterCarrinho(bebidaAlcoolicaRemovida: boolean): void {
    this.perguntar(
      {
        title: 'Atenção',
        subTitle:
          'Identificamos que já havia um carrinho com alguns produtos. Deseja ver os itens do carrinho antigo ou excluí-lo?',
        buttonConfirmText: 'Ver itens do carrinho antigo',
        buttonCancelText: 'Excluir',
        disabled: true,
      },
      async (verItens) => {
        if (verItens) void this.router.navigateByUrl('carrinho-antigo');
        else this.carrinhoFacade.manterCarrinhoAnonimo();
        await this.dialogService.clearDialog();
        if (bebidaAlcoolicaRemovida) this.openDialogProdutos18MaisRemovidos();
      },
    );
  }

  openDialogProdutos18MaisRemovidos(): void {
    this.perguntar({
      title: 'Atenção',
      subTitle: 'Devido sua idade as bebidas alcoólicas foram removidas do carrinho.',
      buttonConfirmText: 'Ok, entendi',
    });
  }

  openDialogManterCarrinhoDeOutroCD(): void {
    this.perguntar(
      {
        title: 'Atenção',
        subTitle: 'Você possui carrinho ativo em outra loja. Deseja manter seu último carrinho? ',
        buttonConfirmText: 'Ver itens do carrinho',
        buttonCancelText: 'Excluir carrinho',
        disabled: true,
      },
      (verItens) => {
        if (verItens) void this.router.navigateByUrl('carrinho-antigo');
        else this.excluirCarrinhoDeOutroCD();
      },
    );
  }

  openDialogManterCompraEmProcesso(): void {
    this.perguntar(
      {
        title: 'Compra não finalizada',
        subTitle: 'Você possui uma outra compra em processo, deseja continuar ou cancelar ela?',
        buttonConfirmText: 'Manter compra em processo',
        buttonCancelText: 'Cancelar compra em processo',
        disabled: true,
      },
      (manterCompra) => {
        if (!manterCompra) return this.carrinhoFacade.manterCarrinhoAnonimo();
        this.carrinhoFacade.manterCarrinhoCliente();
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

  private perguntar(options: Omit<DialogOptions, 'open'>, onAnswer: (confirmed: boolean) => void = () => undefined) {
    this.dialogService.perguntar(options).subscribe(onAnswer);
  }
}
