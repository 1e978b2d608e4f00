import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  combineLatest,
  concatMap,
  EMPTY,
  filter,
  from,
  map,
  merge,
  type Observable,
  of,
  switchMap,
  take,
} from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { EntregaRetiradaUtilsService } from '@app/core/shared/entrega-retirada-utils.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { selectUrl } from '@app/state/base/router.selectors';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';
import { type SelecaoCdState } from '@app/state/cart-checkout/selecao-cd/selecao-cd.reducer';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { CompraActions } from '@app/state/catalogue-customer/compra/compra.actions';
import { IngredientesReceitaActions } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.actions';
import { ListaItensActions } from '@app/state/catalogue-customer/lista-itens/lista-itens.actions';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

const ESCOLHA = '/entrega-retirada';
const ABRIR = SelecaoCdActions.permitirAtualizarItemCarrinho({ permitirAtualizarItemCarrinho: true });

/** Single changes, and such as were sent together. */
const repetirItens = ({ itemParaAtualizarCarrinho, compraIdArmazenado }: SelecaoCdState): Action[] =>
  compraIdArmazenado === null
    ? itemParaAtualizarCarrinho.map(({ item, exibirMensagemAdicionado }) =>
        Array.isArray(item)
          ? CarrinhoItensActions.setListaItensCarrinho({ payload: item, exibirMensagemAdicionado })
          : CarrinhoItensActions.setItemCarrinho({ payload: item, exibirMensagemAdicionado }),
      )
    : [];

const repetirTudo = (held: SelecaoCdState): Action[] => {
  const { compraIdArmazenado: compraId, listaIdArmazenado, listaIngredientesIdArmazenado: ingredientes } = held;
  return [
    ...repetirItens(held),
    ...(compraId === null ? [] : [CompraActions.repetirCompra({ compraId })]),
    ...(listaIdArmazenado === null ? [] : [ListaItensActions.addItensListaCarrinho({ listaId: listaIdArmazenado })]),
    ...(ingredientes === null ? [] : [IngredientesReceitaActions.comprarIngredientes({ listaId: ingredientes })]),
  ];
};

@Injectable()
export class SelecaoCdEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly layoutUtils = inject(LayoutUtilsService);
  private readonly entregaRetiradaUtils = inject(EntregaRetiradaUtilsService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);

  private readonly held$ = this.store.select(selecaoCdSelectors.estado);

  /**
   * The first thing in an empty cart ties it to a centre, so the customer chooses that first. Where the cart can't be
   * read, the store decides.
   */
  private readonly deveSelecionarCD$ = this.carrinhoFacade.qtdItensConhecida$.pipe(
    switchMap((qtdItens) =>
      combineLatest([
        this.cdFacade.cd$,
        this.clienteFacade.isLogged$,
        this.parametrosFacade.permitirCarrinhoAnonimo$,
      ]).pipe(
        map(([{ loja_autonoma }, isLogged, permitirCarrinhoAnonimo]) =>
          this.deveSelecionarCD(qtdItens, loja_autonoma, isLogged, permitirCarrinhoAnonimo),
        ),
      ),
    ),
    catchError(() => of(false)),
  );

  handleSelecionarCdPorAddItem$ = createEffect(() =>
    this.hold(
      this.actions$.pipe(ofType(CarrinhoItensActions.setItemCarrinho, CarrinhoItensActions.setListaItensCarrinho)),
      (action) => ({
        armazenar: SelecaoCdActions.setItemParaAtualizarCarrinho({
          item: action.payload,
          exibirMensagemAdicionado: Boolean(action.exibirMensagemAdicionado),
        }),
        perguntar: () => this.handleSelecionarCD({ data: { headerDesktopIsVisible: true } }),
      }),
    ),
  );

  handleRepetirCompra$ = createEffect(() =>
    this.hold(this.actions$.pipe(ofType(CompraActions.repetirCompra)), ({ compraId }) => ({
      armazenar: SelecaoCdActions.setCompraIdArmazenado({ compraIdArmazenado: compraId }),
      perguntar: () => this.handleSelecionarCD(),
    })),
  );

  handleAddItensListaCarrinho$ = createEffect(() =>
    this.hold(this.actions$.pipe(ofType(ListaItensActions.addItensListaCarrinho)), ({ listaId }) => ({
      armazenar: SelecaoCdActions.setListaIdArmazenado({ listaIdArmazenado: listaId }),
      perguntar: () => void this.router.navigateByUrl(ESCOLHA),
    })),
  );

  handleAddIngredientesCarrinho$ = createEffect(() =>
    this.hold(this.actions$.pipe(ofType(IngredientesReceitaActions.comprarIngredientes)), ({ listaId }) => ({
      armazenar: SelecaoCdActions.setListaIngredientesIdArmazenado({ listaIngredientesIdArmazenado: listaId }),
      perguntar: () => this.handleSelecionarCD(),
    })),
  );

  /** Choosing the centre that is selected already is a confirmation too. */
  atualizarPosSelecionarCd$ = createEffect(() =>
    this.release(
      merge(
        this.actions$.pipe(ofType(CentroDistribuicaoActions.confirmarCd)),
        this.migracoes(({ cdAtualId, novoCd }) => cdAtualId === novoCd.id),
      ),
      repetirTudo,
    ),
  );

  /** Another centre has other things on its shelves: only the held change goes there. */
  atualizarPosMigrarCd$ = createEffect(() =>
    this.release(
      this.migracoes(({ cdAtualId, novoCd }) => cdAtualId !== novoCd.id),
      repetirItens,
    ),
  );

  /** By a failure too: the customer has been told, and can press again. */
  esqueceCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CompraActions.repetirCompraSuccess,
        CompraActions.repetirCompraSubstituirProdutos,
        CompraActions.repetirCompraFailure,
      ),
      map(() => SelecaoCdActions.setCompraIdArmazenado({ compraIdArmazenado: null })),
    ),
  );

  esqueceLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.addItensListaCarrinhoSuccess, ListaItensActions.addItensListaCarrinhoFailure),
      map(() => SelecaoCdActions.setListaIdArmazenado({ listaIdArmazenado: null })),
    ),
  );

  esqueceIngredientes$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        IngredientesReceitaActions.comprarIngredientesSuccess,
        IngredientesReceitaActions.comprarIngredientesFailure,
      ),
      map(() => SelecaoCdActions.setListaIngredientesIdArmazenado({ listaIngredientesIdArmazenado: null })),
    ),
  );

  /** A cart with something in it has its centre. While the customer is choosing, the held change keeps the gate open. */
  acompanhaCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CarrinhoItensActions.getItensCarrinhoSuccess,
        CarrinhoActions.getCarrinhoSuccess,
        CarrinhoItensActions.resetItensCarrinho,
        CarrinhoActions.removeCarrinho,
      ),
      attachLatestOnce(this.store.select(selectUrl)),
      filter(([, url]) => url?.split('?')[0] !== ESCOLHA),
      map(([action]) => {
        if ('itens' in action) return action.itens.length > 0;
        return 'carrinho' in action && (action.carrinho?.quantidade ?? 0) > 0;
      }),
      map((permitirAtualizarItemCarrinho) =>
        SelecaoCdActions.permitirAtualizarItemCarrinho({ permitirAtualizarItemCarrinho }),
      ),
    ),
  );

  /** Until the customer's own cart is known. */
  fechaNoLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.loginSuccess),
      map(() => SelecaoCdActions.permitirAtualizarItemCarrinho({ permitirAtualizarItemCarrinho: false })),
    ),
  );

  deveSelecionarCD(
    qtdItens: number,
    loja_autonoma: boolean,
    isLogged: boolean,
    permitirCarrinhoAnonimo: boolean,
  ): boolean {
    return (!permitirCarrinhoAnonimo || isLogged) && !loja_autonoma && qtdItens === 0;
  }

  /**
   * Takes a change that finds the gate closed. Where the customer has to choose, it waits for that; otherwise the gate
   * opens for it at once.
   */
  private hold<Pedido extends Action>(
    pedidos$: Observable<Pedido>,
    how: (pedido: Pedido) => { armazenar: Action; perguntar: () => void },
  ): Observable<Action> {
    return pedidos$.pipe(
      attachLatestOnce(this.held$),
      filter(([, { permitirAtualizarItemCarrinho }]) => !permitirAtualizarItemCarrinho),
      attachLatestOnce(this.deveSelecionarCD$),
      concatMap(([[pedido], deveSelecionar]): Observable<Action> => {
        if (!deveSelecionar) return of(ABRIR, pedido);
        const { armazenar, perguntar } = how(pedido);
        perguntar();
        return of(armazenar);
      }),
    );
  }

  /** The gate is opened first: a cart read meanwhile may have closed it. */
  private release(moments$: Observable<unknown>, what: (held: SelecaoCdState) => Action[]): Observable<Action> {
    return moments$.pipe(
      concatMap(() => this.held$.pipe(take(1))),
      map(what),
      concatMap((actions) => (actions.length ? from([ABRIR, ...actions]) : EMPTY)),
    );
  }

  private migracoes(
    quais: (migracao: ReturnType<typeof CentroDistribuicaoActions.migrarCd>) => boolean,
  ): Observable<unknown> {
    return this.actions$.pipe(
      ofType(CentroDistribuicaoActions.migrarCd),
      switchMap((migracao) =>
        quais(migracao) ? this.actions$.pipe(ofType(CentroDistribuicaoActions.migrarCdSuccess), take(1)) : EMPTY,
      ),
    );
  }

  /** On a wide screen the layout asks; on a phone it is a page. */
  private handleSelecionarCD(state?: object): void {
    if (this.layoutUtils.isDesktop()) this.entregaRetiradaUtils.openModalEntregaRetirada();
    else void this.router.navigateByUrl(ESCOLHA, state ? { state } : {});
  }
}
