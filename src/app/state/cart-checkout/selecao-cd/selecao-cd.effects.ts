import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { concat, concatMap, filter, fromEvent, map, merge, of, switchMap, take, tap } from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { EntregaRetiradaUtilsService } from '@app/core/shared/entrega-retirada-utils.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { LojaSemEntregaService } from '@app/state/cart-checkout/endereco/loja-sem-entrega.service';
import { injectCarregarExecutores } from '@app/state/cart-checkout/selecao-cd/executores';
import { guardarRetidas } from '@app/state/cart-checkout/selecao-cd/retidas-guardadas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { isPaginaDeLogin } from '@app/state/catalogue-customer/cliente/is-pagina-de-login';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';
import { endedLogins } from '@app/state/ended-logins';

const ESCOLHA = '/entrega-retirada';
/** Whether the URL belongs to the choice of a store, which includes the address form and the login. */
const isNaEscolha = (url: string): boolean =>
  /^\/(entrega-retirada|minha-conta\/endereco)(\/|\?|$)/.test(url) || isNoLogin(url);
/**
 * Treats `/sem-conexao` as a login page: on a slow network the app opens that page first, and then goes on to the
 * login.
 */
const isNoLogin = (url: string): boolean => isPaginaDeLogin(url) || url.startsWith('/sem-conexao');

/** Leads the customer to the choice of a store or the login, and then sends the waiting changes of the cart. */
@Injectable()
export class SelecaoCdEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly goBackService = inject(GoBackService);
  private readonly layoutUtils = inject(LayoutUtilsService);
  private readonly entregaRetiradaUtils = inject(EntregaRetiradaUtilsService);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly carregarExecutores = injectCarregarExecutores();
  private readonly fimDaNavegacao$ = injectNavigationEnd();
  private readonly estado = this.store.selectSignal(selecaoCdSelectors.estado);
  private readonly entrando$ = inject(ClienteFacade).loading$;
  private readonly soEstaLoja$ = inject(LojaSemEntregaService).soEsta$;

  /** The URL of the page on the screen. During a navigation `router.url` changes before the page does. */
  private paginaMostrada = '';

  /**
   * Emits after each navigation. `deOnde` is the URL of the page that was left; `desistiu` is true if the customer has
   * given up the choice of a store by leaving that page.
   */
  private readonly saiu$ = this.router.events.pipe(
    filter((event) => event instanceof NavigationStart),
    map(() => ({ deOnde: this.router.url, desistiu: this.isDesistindo() })),
    switchMap((saida) =>
      this.fimDaNavegacao$.pipe(
        take(1),
        map(() => saida),
      ),
    ),
  );

  /**
   * Opens the choice of a store if changes of the cart wait for it. Drops these changes if the customer leaves the
   * choice unfinished.
   */
  pedirEscolha$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(SelecaoCdActions.reter, CentroDistribuicaoActions.migrarCdFailure),
        map(() => false),
      ),
      this.saiu$.pipe(map(({ desistiu }) => desistiu)),
    ).pipe(
      filter(() => {
        const { retidas, mudando } = this.estado();
        const podeAbrir = !this.router.currentNavigation() && !isNaEscolha(this.router.url);
        return retidas?.falta === 'escolha' && !mudando && podeAbrir;
      }),
      switchMap((desistiu) => {
        if (desistiu) return of(SelecaoCdActions.desistir());
        return merge(this.soEstaLoja$, of(false)).pipe(
          take(1),
          map((soEstaLoja) =>
            // On the website, confirm the only store without opening the delivery page: that page would do so, and
            // close.
            soEstaLoja && this.layoutUtils.isSite()
              ? CentroDistribuicaoActions.confirmarCd()
              : SelecaoCdActions.abrirEscolha({ origem: this.router.url }),
          ),
        );
      }),
    ),
  );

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

  pedirLogin$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(SelecaoCdActions.reter),
        filter(({ falta }) => falta === 'login'),
        // If the customer has just chosen a store, wait until the page `/entrega-retirada` has navigated back.
        switchMap(() => this.goBackService.settled$),
        filter(() => !isNoLogin(this.router.url)),
        tap(() => void this.router.navigate(['/login'], { queryParams: { redirectTo: this.router.url } })),
      ),
    { dispatch: false },
  );

  desistirDoLogin$ = createEffect(() =>
    this.saiu$.pipe(
      filter(({ deOnde }) => isNoLogin(deOnde) && !isNoLogin(this.router.url)),
      attachLatestOnce(this.entrando$),
      // Keep the changes of the cart while the store checks the login: the login may still succeed.
      filter(([, entrando]) => this.estado().retidas?.falta === 'login' && !entrando),
      map(() => SelecaoCdActions.desistir()),
    ),
  );

  liberar$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(CentroDistribuicaoActions.confirmarCd, CentroDistribuicaoActions.migrarCdSuccess),
        // Don't navigate back after a move to an autonomous store: `LojaAutonomaService` leaves the page itself.
        map((acao) => ({ feito: 'escolha', voltar: !('cd' in acao && acao.cd.loja_autonoma) })),
      ),
      this.actions$.pipe(
        ofType(...LOGINS, SelecaoCdActions.initState),
        // After a reload, go on only if a saved token shows that the customer is logged in.
        filter(({ type }) => type !== SelecaoCdActions.initState.type || Boolean(this.clienteTokenService.getToken())),
        map(() => ({ feito: 'login', voltar: false })),
      ),
    ).pipe(
      concatMap(({ feito, voltar }) => {
        const { retidas } = this.estado();
        if (retidas?.falta !== feito) return [];
        if (voltar) this.voltar(retidas.origem);
        const mudancas = Object.values(retidas.mudancas);
        return concat(
          // Clear the waiting changes first: while the state has them, a navigation can reopen the choice of a store.
          of(SelecaoCdActions.liberar()),
          this.carregarExecutores(mudancas).pipe(
            concatMap(() => mudancas.map((mudanca) => ({ ...mudanca, escolhida: true }))),
          ),
        );
      }),
    ),
  );

  guardar$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          SelecaoCdActions.reter,
          SelecaoCdActions.abrirEscolha,
          SelecaoCdActions.liberar,
          SelecaoCdActions.desistir,
        ),
        tap(() => guardarRetidas(this.estado().retidas, this.clienteTokenService.marca())),
      ),
    { dispatch: false },
  );

  constructor() {
    fromEvent(window, 'ionViewDidEnter', { capture: true })
      .pipe(takeUntilDestroyed())
      .subscribe(() => (this.paginaMostrada = this.router.url));
    // Delete the waiting changes from the browser at each logout: the next customer must not get them.
    endedLogins().subscribe(() => guardarRetidas(null));
  }

  private isDesistindo(): boolean {
    const { retidas, confirmando, mudando } = this.estado();
    const isNaTela = isNaEscolha(this.router.url) && this.paginaMostrada === this.router.url;
    return isNaTela && (!(confirmando || mudando) || (retidas?.aberturas ?? 0) > 1);
  }

  /**
   * Returns to the page on which the customer changed the cart. Does nothing in the phone app, where the buttons of the
   * page `/entrega-retirada` do that.
   */
  private voltar(origem: string): void {
    if (!this.layoutUtils.isSite() || this.router.url !== ESCOLHA || this.router.currentNavigation()) return;
    this.goBackService.returnTo(origem);
  }
}
