import { inject, Injectable } from '@angular/core';
import { NavigationEnd, NavigationSkipped, NavigationStart, Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  asapScheduler,
  catchError,
  combineLatest,
  concat,
  concatMap,
  delayWhen,
  EMPTY,
  filter,
  map,
  merge,
  type Observable,
  observeOn,
  of,
  switchMap,
  take,
  tap,
  timer,
} from 'rxjs';
import { isDeslizando } from '@app/core/device/deslizando';
import { GoOnService } from '@app/core/device/go-on.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { SaidaDaPaginaService } from '@app/core/device/saida-da-pagina.service';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { EntregaRetiradaUtilsService } from '@app/core/shared/entrega-retirada-utils.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { ExecutoresService } from '@app/state/cart-checkout/selecao-cd/executores.service';
import { chaveDe, MUDANCAS } from '@app/state/cart-checkout/selecao-cd/mudancas';
import { guardarRetidas, guardarSemLogin, lerSemLogin } from '@app/state/cart-checkout/selecao-cd/retidas-guardadas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { isEntrada } from '@app/state/catalogue-customer/cliente/is-entrada';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { endedLogins } from '@app/state/ended-logins';

const ESCOLHA = '/entrega-retirada';
/** The choice, and the pages where an address is entered for it. */
const NA_ESCOLHA = /^\/(entrega-retirada|minha-conta\/endereco)(\/|\?|$)/;

/** Longer than a page lives on after a reload was asked for. */
const RECARGA = 3000;

const ABRIR = SelecaoCdActions.permitirAtualizarItemCarrinho({ permitirAtualizarItemCarrinho: true });

type Mudanca = ReturnType<(typeof MUDANCAS)[number]>;

/** A second tap on a product takes the place of the first. */
const chaveDa = (mudanca: Mudanca): string => {
  if ('compraId' in mudanca) return `compra ${mudanca.compraId}`;
  if ('listaId' in mudanca) return `${mudanca.type} ${mudanca.listaId}`;
  return chaveDe([mudanca.payload].flat().map(({ mercadoria_id }) => mercadoria_id));
};

/** The first thing in an empty cart ties it to a centre: it waits until the customer has chosen that. */
@Injectable()
export class SelecaoCdEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly goOnService = inject(GoOnService);
  private readonly layoutUtils = inject(LayoutUtilsService);
  private readonly entregaRetiradaUtils = inject(EntregaRetiradaUtilsService);
  private readonly saidaDaPagina = inject(SaidaDaPaginaService);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly executores = inject(ExecutoresService);
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly estado$ = this.store.select(selecaoCdSelectors.estado);

  /** The page still lives for a while then, and would take along what it sends. */
  private saindoDesde = 0;
  private paginaQueChegou = '';

  private readonly quemCompra$ = combineLatest([
    this.clienteFacade.isLogged$,
    inject(ParametrosFacade).permitirCarrinhoAnonimo$,
  ]);

  /** Where the cart can't be read, the store decides. */
  private readonly deveSelecionarCD$ = inject(CarrinhoFacade).qtdItensConhecida$.pipe(
    switchMap((qtdItens) =>
      combineLatest([this.cdFacade.cd$, this.quemCompra$]).pipe(
        map(
          ([{ loja_autonoma }, [isLogged, permitirAnonimo]]) =>
            (isLogged || !permitirAnonimo) && !loja_autonoma && qtdItens === 0,
        ),
      ),
    ),
    catchError(() => of(false)),
  );

  /** Takes a change that finds the gate closed. */
  reter$ = createEffect(() =>
    this.actions$.pipe(
      ofType(...MUDANCAS),
      attachLatestOnce(this.estado$),
      filter(([, { permitirAtualizarItemCarrinho }]) => !permitirAtualizarItemCarrinho),
      map(([mudanca]) => mudanca),
      attachLatestOnce(this.deveSelecionarCD$),
      concatMap(([mudanca, deveSelecionar]) =>
        deveSelecionar ? of(SelecaoCdActions.reter({ chave: chaveDa(mudanca), mudanca })) : this.enviar([mudanca]),
      ),
    ),
  );

  /** Whoever is elsewhere while something waits for the choice gets to see it; whoever has seen it wants that no more. */
  pedirEscolha$ = createEffect(() =>
    merge(
      this.actions$.pipe(ofType(SelecaoCdActions.reter, CentroDistribuicaoActions.migrarCdFailure)),
      this.router.events.pipe(
        filter((event) => event instanceof NavigationEnd || event instanceof NavigationSkipped),
        observeOn(asapScheduler), // until then the router still counts it as on its way
      ),
    ).pipe(
      attachLatestOnce(this.estado$),
      filter(([, { retidas, mudando }]) => Object.keys(retidas).length > 0 && !mudando),
      filter(() => !this.router.currentNavigation() && !this.isPertoDaEscolha()),
      map(([, { desistiu }]) =>
        desistiu ? SelecaoCdActions.soltar() : SelecaoCdActions.abrirEscolha({ origem: this.router.url }),
      ),
    ),
  );

  /** On a wide screen the layout asks; on a phone it is a page. */
  abrirEscolha$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(SelecaoCdActions.abrirEscolha),
        tap(() => {
          if (this.layoutUtils.isDesktop()) this.entregaRetiradaUtils.openModalEntregaRetirada();
          else void this.router.navigateByUrl(ESCOLHA);
        }),
      ),
    { dispatch: false },
  );

  deixarEscolha$ = createEffect(() =>
    this.router.events.pipe(
      filter((event) => event instanceof NavigationStart && this.isPertoDaEscolha()),
      // The address changes before the page has even begun to slide in.
      filter(() => this.paginaQueChegou === this.router.url && !isDeslizando()),
      map(() => SelecaoCdActions.deixarEscolha()),
    ),
  );

  /** Choosing the centre that is selected already is a confirmation too. */
  soltar$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CentroDistribuicaoActions.confirmarCd, CentroDistribuicaoActions.migrarCdSuccess),
      attachLatestOnce(this.estado$),
      filter(([, { retidas }]) => Object.keys(retidas).length > 0),
      delayWhen(() => (Date.now() - this.saindoDesde < RECARGA ? timer(RECARGA) : of(undefined))),
      concatMap(([confirmacao, { retidas, origem }]) => {
        // From an autonomous store's code the customer is led back already.
        if (!('cd' in confirmacao && confirmacao.cd.loja_autonoma)) this.voltar(origem);
        return concat(of(SelecaoCdActions.soltar(true)), this.enviar(Object.values(retidas)));
      }),
    ),
  );

  guardar$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(SelecaoCdActions.reter, SelecaoCdActions.abrirEscolha, SelecaoCdActions.soltar),
        attachLatestOnce(this.estado$),
        tap(([, estado]) => guardarRetidas(estado, this.clienteTokenService.marca())),
      ),
    { dispatch: false },
  );

  /** What waits goes out right after the login, after a reload or in another tab too. Whoever leaves wants it no more. */
  pedirLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.usuarioNaoAutorizado, SelecaoCdActions.initState),
      switchMap((action) =>
        ('mudancas' in action ? this.irAoLogin(action.mudancas) : this.esperarLogin(lerSemLogin())).pipe(
          filter((mudancas) => mudancas.length > 0),
          delayWhen(() => this.executores.prontos$),
          attachLatestOnce(this.estado$),
          // With what was pressed while the login was on its way.
          concatMap(([mudancas, { retidas }]) => [
            SelecaoCdActions.soltar(),
            ABRIR,
            ...[...mudancas, ...Object.values(retidas)].map((mudanca) => somada(mudanca)),
          ]),
        ),
      ),
    ),
  );

  /** A cart with something in it has its centre, and so has one that something is on its way into. */
  acompanhaCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CarrinhoItensActions.getItensCarrinhoSuccess,
        CarrinhoActions.getCarrinhoSuccess,
        CarrinhoActions.resetCarrinho,
        CarrinhoActions.removeCarrinho,
      ),
      map((action) => {
        if ('itens' in action) return action.itens.length > 0;
        return 'carrinho' in action && (action.carrinho?.quantidade ?? 0) > 0;
      }),
      attachLatestOnce(
        this.store.select(carrinhoItensSelectors.isTudoRespondido()),
        this.store.select(carrinhoItensSelectors.getItemPendenteCarrinho()),
      ),
      filter(([temItens, tudoRespondido, pendentes]) => temItens || (tudoRespondido && !pendentes.length)),
      map(([permitirAtualizarItemCarrinho]) =>
        SelecaoCdActions.permitirAtualizarItemCarrinho({ permitirAtualizarItemCarrinho }),
      ),
    ),
  );

  /** Until the customer's own cart is known. */
  fechaNoLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(...LOGINS),
      map(() => SelecaoCdActions.permitirAtualizarItemCarrinho({ permitirAtualizarItemCarrinho: false })),
    ),
  );

  constructor() {
    addEventListener('beforeunload', () => (this.saindoDesde = Date.now()));
    addEventListener('ionViewDidEnter', () => (this.paginaQueChegou = this.router.url), { capture: true });
    // They are the customer's who has pressed.
    endedLogins().subscribe(() => {
      guardarRetidas({ retidas: {}, origem: null });
      guardarSemLogin([]);
    });
  }

  /** There, or at the login that comes with it. */
  private isPertoDaEscolha(): boolean {
    return NA_ESCOLHA.test(this.router.url) || isNaEntrada(this.router.url);
  }

  private enviar(mudancas: Action[]): Observable<Action> {
    return this.quemCompra$.pipe(
      take(1),
      delayWhen(() => this.executores.prontos$),
      concatMap(([isLogged, permitirAnonimo]) =>
        isLogged || permitirAnonimo ? [ABRIR, ...mudancas] : [CarrinhoItensActions.usuarioNaoAutorizado({ mudancas })],
      ),
    );
  }

  /** The phone's page leaves by itself; the site's would stay, though nobody has come for a purchase. */
  private voltar(origem: string | null): void {
    if (!this.layoutUtils.isSite() || this.router.url !== ESCOLHA || this.router.currentNavigation()) return;
    this.saidaDaPagina.sair(() => this.goOnService.returnTo(origem ?? '/'));
  }

  private irAoLogin(mudancas: Action[]): Observable<Action[]> {
    guardarSemLogin(mudancas);
    return this.saidaDaPagina.terminou$.pipe(
      switchMap(() => this.router.navigate(['/login'], { queryParams: { redirectTo: this.router.url } })),
      switchMap(() => this.esperarLogin(mudancas)),
    );
  }

  /** None of them where the customer leaves without one. */
  private esperarLogin(mudancas: Action[]): Observable<Action[]> {
    return merge(
      this.clienteTokenService.getToken() ? of(mudancas) : EMPTY,
      this.actions$.pipe(
        ofType(...LOGINS),
        map(() => mudancas),
      ),
      this.saiuDaEntrada().pipe(map(() => [])),
    ).pipe(
      take(1),
      tap(() => guardarSemLogin([])),
    );
  }

  private saiuDaEntrada(): Observable<unknown> {
    return this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd && !isNaEntrada(event.urlAfterRedirects)),
      // A login that was sent still lets the customer in.
      attachLatestOnce(this.clienteFacade.loading$),
      filter(([, entrando]) => !entrando),
    );
  }
}

/** A slow start shows another page first, and leads back. */
const isNaEntrada = (url: string): boolean => isEntrada(url) || url.startsWith('/sem-conexao');

/** The customer's own cart may hold the same product. */
const somada = (mudanca: Action): Action =>
  mudanca.type === CarrinhoItensActions.setItemCarrinho.type
    ? CarrinhoItensActions.somarItemCarrinho(mudanca as ReturnType<typeof CarrinhoItensActions.setItemCarrinho>)
    : mudanca;
