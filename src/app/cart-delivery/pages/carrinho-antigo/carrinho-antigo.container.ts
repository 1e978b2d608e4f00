/*
 * Connects the choice between two carts to the app's state. The older cart's products come from
 * the cart facade, and each answer goes back to a facade, by a different call if
 * `carrinhoEmOutroCD` holds a cart. The answer handlers and Ionic's page hooks share
 * `isRespondida`, which tells leaving after an answer from leaving without one.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map } from 'rxjs';
import { CarrinhoAntigoComponent } from '@app/cart-delivery/pages/carrinho-antigo/carrinho-antigo.component';
import { ImagensDosItensService } from '@app/state/cart-checkout/carrinho-itens/imagens-dos-itens.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';

/** The page for a customer who has two carts. It shows the older cart, and asks whether to keep or delete it. */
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
  private readonly imagens = inject(ImagensDosItensService);

  /** The server sends the pictures' URLs without their base (`bucketProduto$`), which is added here. */
  protected readonly produtos = toSignal(
    combineLatest([this.carrinhoFacade.itensCarrinhoAntigo$, inject(BucketsFacade).bucketProduto$]).pipe(
      map(([grupos, bucket]) =>
        grupos.map((grupo) => ({ ...grupo, produtos: this.imagens.completar(grupo.produtos, bucket) })),
      ),
    ),
    { initialValue: [] },
  );
  protected readonly carrinhoEmOutroCD = toSignal(this.carrinhoFacade.carrinhoEmOutroCD$, { initialValue: null });

  private isRespondida = false;

  /**
   * Ionic can keep a page alive and show it again, so the answer of an earlier visit has to be
   * forgotten here.
   */
  ionViewWillEnter(): void {
    this.isRespondida = false;
  }

  ionViewWillLeave(): void {
    // Leaving without an answer postpones the choice. If there are no products, there was nothing
    // to choose, so nothing is postponed.
    if (!this.isRespondida && this.produtos().length) this.carrinhoFacade.adiarEscolha();
  }

  protected excluirCarrinho(): void {
    // Set first: the child leaves the page right after this handler, and `ionViewWillLeave` would
    // otherwise postpone a choice that has been made.
    this.isRespondida = true;
    const outro = this.carrinhoEmOutroCD();
    if (outro) this.carrinhoFacade.removerCarrinho(outro.carrinho_id);
    else this.carrinhoFacade.manterCarrinhoAnonimo();
  }

  protected manterCarrinho(): void {
    this.isRespondida = true;
    const outro = this.carrinhoEmOutroCD();
    // A cart in another centre is kept by switching to that centre, whose id the cart carries.
    if (outro) this.cdFacade.setCentroDistribuicaoDoCarrinho(outro.centro_distribuicao_id);
    else this.carrinhoFacade.manterCarrinhoCliente();
  }
}
