import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CarrinhoAntigoComponent } from '@app/cart-delivery/pages/carrinho-antigo/carrinho-antigo.component';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** The other cart is the one from before the login, or one in another store. */
@Component({
  selector: 'qor-carrinho-antigo-container',
  imports: [CarrinhoAntigoComponent],
  template: `
    <qor-carrinho-antigo
      [produtos]="produtos()"
      [confirmarEscolha]="carrinhoEmOutroCD() === null"
      (excluirCarrinhoClick)="excluirCarrinho()"
      (manterCarrinhoClick)="manterCarrinho()"
    />
  `,
})
export class CarrinhoAntigoContainerComponent {
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cdFacade = inject(CdFacade);

  protected readonly produtos = toSignal(this.carrinhoFacade.itensCarrinhoAntigo$, { initialValue: [] });
  protected readonly carrinhoEmOutroCD = toSignal(this.carrinhoFacade.carrinhoEmOutroCD$, { initialValue: null });

  protected excluirCarrinho(): void {
    const outro = this.carrinhoEmOutroCD();
    if (outro) this.carrinhoFacade.removerCarrinho(outro.carrinho_id);
    else this.carrinhoFacade.manterCarrinhoAnonimo();
  }

  protected manterCarrinho(): void {
    const outro = this.carrinhoEmOutroCD();
    if (outro) this.cdFacade.setCentroDistribuicaoDoCarrinho(outro.centro_distribuicao_id);
    else this.carrinhoFacade.manterCarrinhoCliente();
  }
}
