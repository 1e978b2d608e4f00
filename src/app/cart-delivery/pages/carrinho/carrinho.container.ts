import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import {
  catchError,
  EMPTY,
  exhaustMap,
  filter,
  ignoreElements,
  merge,
  type Observable,
  of,
  skip,
  Subject,
  switchMap,
  takeUntil,
  takeWhile,
  tap,
} from 'rxjs';
import { AtualizarCarrinhoService } from '@app/cart-delivery/atualizar-carrinho/atualizar-carrinho.service';
import { CarrinhoComponent } from '@app/cart-delivery/pages/carrinho/carrinho.component';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { RouterTransition } from '@app/core/models/tabelas/router-transition';
import { whileInFront } from '@app/core/navigation/in-front';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { DialogService } from '@app/core/overlays/dialog.service';
import { avisoCompraMinima } from '@app/core/shared/compra-minima';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { isPaginaDeLogin } from '@app/state/catalogue-customer/cliente/is-pagina-de-login';
import { ProdutosFavoritosStore } from '@app/state/catalogue-customer/produtos/produtos-favoritos.store';
import { ProdutosMaisVendidosStore } from '@app/state/catalogue-customer/produtos/produtos-mais-vendidos.store';

@Component({
  selector: 'qor-carrinho-container',
  imports: [CarrinhoComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosFavoritosStore, ProdutosMaisVendidosStore],
  template: `
    <qor-carrinho
      [produtosCarrinho]="produtosCarrinho() ?? []"
      [produtosFavoritos]="favoritos()"
      [produtosMaisVendidos]="maisVendidos()"
      [carrinhoVazio]="carrinhoVazio()"
      [lido]="lido()"
      [naoLido]="naoLido()"
      [carrinho]="carrinho()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      [combosNoCarrinho]="combosNoCarrinho()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      (tentarDeNovo)="carrinhoFacade.getAllCarrinho()"
      (produtoChanged)="listagem.setItemCarrinho($event)"
      (deleteItemClick)="atualizarCarrinhoService.deleteItemCarrinho($event)"
      (deleteCarrinhoClick)="removerCarrinho()"
      (resumeClick)="handleResumeClick($event)"
      (showMoreClick)="navegar('/' + $event)"
      (addListClick)="listagem.adicionarNaLista($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
    />
  `,
  host: { 'router-transition-type': RouterTransition.BackInUp },
})
export class CarrinhoContainerComponent {
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  protected readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly recusaService = inject(RecusaService);
  private readonly favoritosStore = inject(ProdutosFavoritosStore);
  private readonly maisVendidosStore = inject(ProdutosMaisVendidosStore);
  protected readonly atualizarCarrinhoService = inject(AtualizarCarrinhoService);
  protected readonly listagem = inject(ListagemService);

  protected readonly carrinho = toSignal(this.carrinhoFacade.carrinho$);
  protected readonly produtosCarrinho = toSignal(this.carrinhoItensFacade.itensDepartamento$);
  protected readonly combosNoCarrinho = toSignal(this.carrinhoItensFacade.combosNoCarrinho$);
  protected readonly lido = toSignal(this.carrinhoItensFacade.lido$, { initialValue: false });
  protected readonly naoLido = toSignal(this.carrinhoItensFacade.naoLido$, { initialValue: false });
  private readonly isLogged = toSignal(this.clienteFacade.isLogged$);
  protected readonly favoritos = toSignal(this.favoritosStore.produtos$, { initialValue: [] });
  protected readonly maisVendidos = toSignal(this.maisVendidosStore.produtos$, { initialValue: [] });
  protected readonly carrinhoVazio = signal(false);
  private readonly finalizar$ = new Subject<void>();

  /** Emits when an earlier press on "Finalizar Compra" must no longer have an effect. */
  private readonly desistiu$ = new Subject<void>();
  private readonly foraDoLogin$ = injectNavigationEnd().pipe(filter(() => !isPaginaDeLogin(this.router.url)));

  constructor() {
    this.carrinhoFacade.carrinho$
      .pipe(
        // Reset `carrinhoVazio` before the subscription starts. `carrinho$` emits the current cart at once, which may
        // set `carrinhoVazio` to true again.
        tap({ subscribe: () => this.carrinhoVazio.set(false) }),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe(({ quantidade }) => {
        if (!quantidade) {
          this.favoritosStore.getFavoritos();
          this.maisVendidosStore.getMaisVendidos();
          this.carrinhoVazio.set(true);
        }
        this.analyticsFacade.visualizaCarrinho();
      });

    this.finalizar$
      .pipe(
        // A visitor has to log in first. After the login, the purchase goes on without another press.
        switchMap(() =>
          this.clienteFacade.isLogged$.pipe(
            takeWhile((isLogged) => !isLogged, true),
            takeUntil(merge(this.desistiu$, this.foraDoLogin$)),
          ),
        ),
        switchMap((isLogged) => (isLogged ? of(null) : this.pedirLogin().pipe(ignoreElements()))),
        // Don't go on to the purchase if the customer has just signed up, and still has steps to do on the sign-up
        // pages.
        filter(() => !this.router.url.startsWith('/cadastrar')),
        // `exhaustMap` ignores further presses while the customer's registration is being checked.
        exhaustMap(() => this.verificarCadastro()),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  ionViewWillEnter(): void {
    this.desistiu$.next();
    this.carrinhoFacade.getAllCarrinho();
  }

  /**
   * Cancels the press on "Finalizar Compra" if a logged-in customer leaves the page. A visitor may be leaving to log
   * in: then the purchase goes on after the login.
   */
  ionViewWillLeave(): void {
    if (this.isLogged()) this.desistiu$.next();
  }

  protected removerCarrinho(): void {
    const carrinhoId = this.carrinho()?.carrinho_id;
    if (carrinhoId) this.carrinhoFacade.removerCarrinho(carrinhoId);
  }

  protected handleResumeClick(isValido: boolean): void {
    if (isValido) this.finalizar$.next();
    else this.navegar('/loja');
  }

  /**
   * Opens another page. A login page is replaced in the history, so that the back button doesn't open the login again.
   */
  protected navegar(url: string): void {
    void this.router.navigateByUrl(url, { replaceUrl: isPaginaDeLogin(this.router.url) });
  }

  /**
   * Asks a visitor to sign up or log in. Does nothing during a page change, because an earlier press is already opening
   * another page.
   */
  private pedirLogin(): Observable<unknown> {
    if (this.router.currentNavigation()) return EMPTY;
    return this.dialogService
      .perguntar({
        title: 'Faça login ou crie uma conta!',
        subTitle: 'Para finalizar a sua compra, precisamos que você faça o login com seu usuário ou crie uma conta.',
        buttonConfirmText: 'Criar uma conta',
        buttonCancelText: 'Fazer login',
        disabled: true,
      })
      .pipe(tap((criar) => this.navegar(criar ? '/cadastrar' : '/login?redirectTo=%2Fresumo-compra')));
  }

  private verificarCadastro(): Observable<unknown> {
    return this.clienteFacade.cadastroIncompleto().pipe(
      catchError((falha: ApiError) => {
        this.recusaService.mostrar(falha);
        return EMPTY;
      }),
      // Stop if the customer goes to another page. `skip(1)`: the first page change after a login is made by the app,
      // not by the customer.
      takeUntil(merge(this.desistiu$, this.foraDoLogin$.pipe(skip(1)))),
      switchMap(({ data: isIncompleto }) => {
        if (isIncompleto) return this.completarCadastro();
        const carrinho = this.carrinho();
        // Don't navigate from a login page: that page opens the summary itself after the login.
        if (carrinho && !avisoCompraMinima(carrinho) && !isPaginaDeLogin(this.router.url))
          this.navegar('/resumo-compra');
        return EMPTY;
      }),
    );
  }

  private completarCadastro(): Observable<unknown> {
    return this.dialogService
      .perguntar({
        title: 'Cadastro incompleto',
        subTitle: 'Para finalizar sua compra, precisamos completar algumas informações do seu cadastro.',
        buttonConfirmText: 'Completar cadastro',
      })
      .pipe(tap(() => this.navegar('/minha-conta/completar-cadastro')));
  }
}
