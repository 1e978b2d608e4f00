import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { combineLatest, EMPTY, type Observable, switchMap, take } from 'rxjs';
import { conhecer } from '@app/state/base/conhecer';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { type MudancaDoCarrinho } from '@app/state/cart-checkout/selecao-cd/mudancas';
import { oQueFalta } from '@app/state/cart-checkout/selecao-cd/o-que-falta';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** Holds changes of the cart back while the customer still has to choose a store or log in. */
@Injectable({ providedIn: 'root' })
export class PortaoDoCarrinhoService {
  private readonly store = inject(Store);
  private readonly fila = inject(FilaDoCarrinhoService);

  private readonly carrinhoLido$ = conhecer(
    this.store.select(carrinhoItensSelectors.isCarrinhoLido),
    () => this.store.dispatch(CarrinhoActions.getAllCarrinho()),
    inject(Actions).pipe(ofType(CarrinhoActions.getCarrinhoFailure, CarrinhoItensActions.getItensCarrinhoFailure)),
  );
  private readonly situacao$ = combineLatest([
    this.store.select(carrinhoItensSelectors.getLinhasDaLoja),
    inject(CdFacade).cd$,
    inject(ClienteFacade).isLogged$,
    inject(ParametrosFacade).permitirCarrinhoAnonimo$,
  ]);

  /**
   * Sends the request once the store has answered all earlier changes of the cart. If the customer has to choose a
   * store or log in first, sends nothing, and keeps `mudanca` in the state for later.
   */
  passar<Resposta>(mudanca: MudancaDoCarrinho, enviar$: Observable<Resposta>): Observable<Resposta> {
    return this.fila.naVez(
      this.carrinhoLido$.pipe(
        switchMap(() => this.situacao$.pipe(take(1))),
        switchMap(([linhas, cd, isLogged, permitirAnonimo]) => {
          const falta = oQueFalta({
            carrinhoVazio: !linhas.some(({ quantidade }) => quantidade > 0),
            lojaAutonoma: cd.loja_autonoma,
            isLogged,
            permitirAnonimo,
            escolhida: Boolean(mudanca.escolhida),
          });
          if (!falta) return enviar$;
          this.store.dispatch(SelecaoCdActions.reter({ mudanca, falta }));
          return EMPTY;
        }),
      ),
    );
  }
}
