import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { concatMap, filter, map, merge, switchMap, take, tap } from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { EntregaRetiradaUtilsService } from '@app/core/shared/entrega-retirada-utils.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { injectCarregarExecutores } from '@app/state/cart-checkout/selecao-cd/executores';
import { guardarRetidas } from '@app/state/cart-checkout/selecao-cd/retidas-guardadas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { isPaginaDeLogin } from '@app/state/catalogue-customer/cliente/is-pagina-de-login';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';
import { endedLogins } from '@app/state/ended-logins';

const ESCOLHA = '/entrega-retirada';
/** The choice, the pages where an address is entered for it, and the login. */
const isNaEscolha = (url: string): boolean =>
  /^\/(entrega-retirada|minha-conta\/endereco)(\/|\?|$)/.test(url) || isNoLogin(url);
/** A slow start shows `/sem-conexao` first, and leads back to the login. */
const isNoLogin = (url: string): boolean => isPaginaDeLogin(url) || url.startsWith('/sem-conexao');

/** Leads to the choice of a store or the login, and then sends the changes that `PortaoDoCarrinhoService` held back. */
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
  private readonly estado$ = this.store.select(selecaoCdSelectors.estado);
  private readonly estado = this.store.selectSignal(selecaoCdSelectors.estado);
  private readonly entrando$ = inject(ClienteFacade).loading$;

  /** The address of the last page that was shown. During a navigation the router's address changes earlier. */
  private paginaQueChegou = '';

  /** Emits when a navigation has ended, with what was true at its beginning. */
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
   * Opens the choice of a store wherever the customer is. Leaving the choice without confirming drops the changes that wait.
   * A customer who leaves while the choice is being confirmed is led back, once.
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
        const isLonge = !this.router.currentNavigation() && !isNaEscolha(this.router.url);
        return retidas?.falta === 'escolha' && !mudando && isLonge;
      }),
      map((desistiu) =>
        desistiu ? SelecaoCdActions.desistir() : SelecaoCdActions.abrirEscolha({ origem: this.router.url }),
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

  pedirLogin$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(SelecaoCdActions.reter),
        filter(({ falta }) => falta === 'login'),
        // The page of the choice may still be navigating back.
        switchMap(() => this.goBackService.settled$),
        filter(() => !isNoLogin(this.router.url)),
        tap(() => void this.router.navigate(['/login'], { queryParams: { redirectTo: this.router.url } })),
      ),
    { dispatch: false },
  );

  desistirDoLogin$ = createEffect(() =>
    this.saiu$.pipe(
      filter(({ deOnde }) => isNoLogin(deOnde) && !isNoLogin(this.router.url)),
      attachLatestOnce(this.estado$, this.entrando$),
      // A login that was sent still lets the customer in.
      filter(([, { retidas }, entrando]) => retidas?.falta === 'login' && !entrando),
      map(() => SelecaoCdActions.desistir()),
    ),
  );

  /** Choosing the store that is selected already is a confirmation too. */
  liberar$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(CentroDistribuicaoActions.confirmarCd, CentroDistribuicaoActions.migrarCdSuccess),
        // From an autonomous store's code the customer is led back already.
        map((acao) => ({ chegou: 'escolha', voltar: !('cd' in acao && acao.cd.loja_autonoma) })),
      ),
      this.actions$.pipe(
        ofType(...LOGINS, SelecaoCdActions.initState),
        // A reload may have come right after the login.
        filter(({ type }) => type !== SelecaoCdActions.initState.type || Boolean(this.clienteTokenService.getToken())),
        map(() => ({ chegou: 'login', voltar: false })),
      ),
    ).pipe(
      concatMap(({ chegou, voltar }) => {
        const { retidas } = this.estado();
        if (retidas?.falta !== chegou) return [];
        if (voltar) this.voltar(retidas.origem);
        const mudancas = Object.values(retidas.mudancas);
        return this.carregarExecutores(mudancas).pipe(
          concatMap(() => [
            SelecaoCdActions.liberar(),
            ...mudancas.map((mudanca) => ({ ...mudanca, escolhida: true })),
          ]),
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
    addEventListener('ionViewDidEnter', () => (this.paginaQueChegou = this.router.url), { capture: true });
    // The saved changes belong to the customer who made them.
    endedLogins().subscribe(() => guardarRetidas(null));
  }

  private isDesistindo(): boolean {
    const { retidas, confirmando, mudando } = this.estado();
    const isVista = isNaEscolha(this.router.url) && this.paginaQueChegou === this.router.url;
    return isVista && (!(confirmando || mudando) || (retidas?.aberturas ?? 0) > 1);
  }

  /** Leads back to the page of the product. In the phone app the page of the choice does that itself. */
  private voltar(origem: string): void {
    if (!this.layoutUtils.isSite() || this.router.url !== ESCOLHA || this.router.currentNavigation()) return;
    this.goBackService.returnTo(origem);
  }
}
