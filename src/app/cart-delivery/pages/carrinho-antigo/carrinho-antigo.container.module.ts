import { inject, NgModule } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { map, take } from 'rxjs';
import { CarrinhoAntigoContainerComponent } from '@app/cart-delivery/pages/carrinho-antigo/carrinho-antigo.container';
import { RouterModule } from '@app/core/shared/router.module';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';

/** If the products of the older cart are missing, as after a reload, opens the page of the current cart instead. */
const temItens: CanActivateFn = () => {
  const router = inject(Router);
  return inject(CarrinhoFacade).itensCarrinhoAntigo$.pipe(
    take(1),
    map(({ length }) => length > 0 || router.parseUrl('/carrinho')),
  );
};

@NgModule({
  imports: [
    RouterModule.forChild([{ path: '', canActivate: [temItens], component: CarrinhoAntigoContainerComponent }]),
  ],
})
export default class CarrinhoAntigoContainerModule {}
