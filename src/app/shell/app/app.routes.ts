/*
 * Decides which page opens for a URL and which guards must agree first. `appRoutes` puts the
 * public and the account pages under one layout route that `ManutencaoGuard` protects, followed by
 * the pages that need no layout. Angular takes the first route that matches the whole URL, so
 * order matters where paths overlap, and the wildcard has to stay last. Guards are combined with
 * `emOrdem`, because a later one may rely on what an earlier one has settled. The code of nearly
 * all pages is loaded when first needed, from modules that must be default exports, as the imports
 * don't pick a name.
 */
import { inject } from '@angular/core';
import { type RunGuardsAndResolvers, type Routes } from '@angular/router';
import { AuthGuard } from '@app/core/http/auth.guard';
import { chaveForaDoEndereco } from '@app/core/http/chave-fora-do-endereco.guard';
import { AppRouteReuseStrategy } from '@app/shell/app/app-route-reuse-strategy';
import { emOrdem } from '@app/shell/app/em-ordem';
import { LayoutContainerComponent } from '@app/shell/layout/layout.container';
import { SemConexaoContainerModule } from '@app/shell/pages/sem-conexao/sem-conexao.container.module';
import { CarrinhoGuard } from '@app/state/cart-checkout/carrinho/carrinho.guard';
import { CdGuard } from '@app/state/cart-checkout/centro-distribuicao/cd.guard';
import { CompraEmProcessoGuard } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.guard';
import { CadastroIncompletoGuard } from '@app/state/catalogue-customer/cliente-sms/cadastro-incompleto.guard';
import { TelefoneValidadoGuard } from '@app/state/catalogue-customer/cliente-sms/telefone-validado.guard';
import { HomeOmniGuard } from '@app/state/catalogue-customer/configuracao-omnichannel/home-omni.guard';
import { ManutencaoGuard } from '@app/state/catalogue-customer/filial/manutencao.guard';
import { ExigeAutenticacaoGuard } from '@app/state/catalogue-customer/parametros/exige-autenticacao.guard';

/** For pages that visitors may see, unless the supermarket demands a login or the choice of a store first. */
const lojaAberta = emOrdem(ExigeAutenticacaoGuard, CdGuard);
/**
 * Login first, then the registration, then the phone, as the last two concern a known customer.
 * `emOrdem` makes a single guard of them: Angular starts separate entries of a `canActivate` array
 * together, so later checks would run although the first refuses.
 */
const cadastroCompleto = emOrdem(AuthGuard, CadastroIncompletoGuard, TelefoneValidadoGuard);

/** Runs the guards of the open page again after a logout, because visitors may not be allowed to see the page. */
const depoisDoLogout: RunGuardsAndResolvers = () => inject(AppRouteReuseStrategy).startsAnew;

/**
 * Shared by the breadcrumbs that name it as `fixedParent`, so a new label or link applies to all
 * of them.
 */
const loja = { label: 'Loja', link: '/' };

/**
 * Reachable without an account in general, yet some entries, such as the order summary and the
 * invitation to a list, do demand a login. The first entry needs `pathMatch: 'full'`, because an
 * empty path is a prefix of any URL and would redirect them all. Angular calls `redirectTo` in an
 * injection context, which is why `inject` works there.
 */
export const publicRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: () => inject(HomeOmniGuard).firstPage },
  {
    path: 'home',
    data: { bottomNavigationIsVisible: true, breadcrumb: { label: 'Home' } },
    canActivate: [emOrdem(ExigeAutenticacaoGuard, CdGuard, HomeOmniGuard)],
    runGuardsAndResolvers: depoisDoLogout,
    // `HomeOmniGuard` comes last, after login and store have been settled. The same guard supplies
    // the first page for the empty path.
    loadChildren: () => import('@app/home-content/pages/home-omnichannel/home-omnichannel.container.module'),
  },
  {
    path: 'login',
    // Without guards, because this page must open when `ExigeAutenticacaoGuard` demands a login.
    // With that guard here, a visitor could never get in.
    loadChildren: () => import('@app/account/pages/login/login.container.module'),
  },
  {
    path: 'cadastrar',
    // Open for the same reason as the login: somebody without an account has to be able to reach
    // it.
    loadChildren: () => import('@app/account/pages/cadastro/cadastro.container.module'),
  },
  {
    path: 'menu',
    data: {
      bottomNavigationIsVisible: true,
      breadcrumb: 'Menu',
    },
    canActivate: [lojaAberta],
    // `breadcrumb` may be a plain string, as here, or an object with a label or a parent. Code
    // that reads it must handle both.
    loadChildren: () => import('@app/shell/pages/menu/main-menu.container.module'),
  },
  {
    path: 'termos-uso',
    canActivate: [lojaAberta],
    // An entry without `data` leaves `bottomNavigationIsVisible` undefined and not false, so
    // readers of the flag have to treat the two alike.
    loadChildren: () => import('@app/account/pages/termos-uso/termos-uso.container.module'),
  },
  {
    path: 'departamentos',
    data: { bottomNavigationIsVisible: true, breadcrumb: { getFromParentLink: true, fixedParent: loja } },
    canActivate: [lojaAberta],
    children: [
      {
        path: '',
        // The three children load the same module for different depths, while the guards and the
        // data of the parent apply to all. This empty path has no `pathMatch`, so Angular tries it
        // for longer URLs too and moves on to the next child only if the module's own routes don't
        // match the rest. A parameter route added in that module could therefore capture
        // departments.
        loadChildren: () =>
          import('@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.container.module'),
      },
      {
        path: ':departamento',
        loadChildren: () =>
          import('@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.container.module'),
      },
      {
        path: ':departamento/:secao',
        // For `departamentos/bebidas/vinhos`, the module receives `departamento` "bebidas" and
        // `secao` "vinhos". The route above leaves `secao` undefined.
        loadChildren: () =>
          import('@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.container.module'),
      },
    ],
  },
  {
    path: 'receitas',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/lists-recipes/pages/lista-receitas/lista-receitas.container.module'),
  },
  {
    path: 'receita/:id',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    // Also a prefix of the two ingredient routes below. They stay reachable as long as the recipe
    // module has no route of its own that matches `ingredientes`.
    loadChildren: () => import('@app/lists-recipes/pages/receita/receita.container.module'),
  },
  {
    path: 'receita/:id/ingredientes/:lista_id',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/lists-recipes/pages/ingredientes-receita/ingredientes-receita.container.module'),
  },
  {
    path: 'receita/:id/ingredientes/:lista_id/comprar/:comprar',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    // Same module as the route above. `comprar` has a value only through this URL, so the page
    // must cope with its absence.
    loadChildren: () => import('@app/lists-recipes/pages/ingredientes-receita/ingredientes-receita.container.module'),
  },
  {
    path: 'entrega-retirada',
    // Adds no guard at this level. Whatever check a page below this path needs has to stand in the
    // module's own routes.
    loadChildren: () => import('@app/cart-delivery/pages/entrega-retirada/entrega-retirada.container.module'),
  },
  {
    path: 'institucional',
    canActivate: [lojaAberta],
    // Don't add `pathMatch: 'full'` here: the redirect from `politicas` leads to
    // `institucional/pagina/politica-de-privacidade`, which is resolved inside this module.
    loadChildren: () => import('@app/home-content/pages/institucional/institucional.container.module'),
  },
  {
    path: 'clientes/redefinirSenha',
    canActivateChild: [chaveForaDoEndereco],
    // `canActivateChild` applies to the routes inside the module and not to this entry itself, so
    // the check takes place when one of those pages is opened.
    loadChildren: () => import('@app/account/pages/recuperar-senha/recuperar-senha.container.module'),
  },
  {
    path: 'sobre',
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/home-content/pages/sobre/sobre.container.module'),
  },
  {
    path: 'busca',
    data: { bottomNavigationIsVisible: true, breadcrumb: { label: 'Busca', fixedParent: loja } },
    canActivate: [lojaAberta],
    // The search term may travel in the navigation's `state` instead of the URL, so two searches
    // can have the same address.
    loadChildren: () => import('@app/catalogue/pages/busca/busca.container.module'),
  },
  {
    path: 'compartilhar-lista/:slug',
    canActivate: [emOrdem(AuthGuard)],
    // Demands a login but not the choice of a store, so an invited customer gets to the list
    // without that step.
    loadChildren: () => import('@app/lists-recipes/pages/convite-lista/convite-lista.container.module'),
  },
  {
    path: 'filtro',
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/catalogue/pages/filtro/filtro.container.module'),
  },
  {
    path: 'nao-encontrado',
    canActivate: [lojaAberta],
    // Unknown URLs don't end here. The wildcard at the end sends them to the first page, so code
    // that wants this page must navigate to it.
    loadChildren: () => import('@app/catalogue/pages/nao-encontrado/nao-encontrado.container.module'),
  },
  {
    path: 'fale-conosco',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/home-content/pages/fale-conosco/fale-conosco.container.module'),
  },
  {
    path: 'colecoes',
    pathMatch: 'full',
    data: { bottomNavigationIsVisible: true, breadcrumb: 'Coleções' },
    canActivate: [lojaAberta],
    // Matches the bare path alone, which leaves longer URLs to the next route without loading this
    // module for them.
    loadChildren: () => import('@app/catalogue/pages/colecoes/colecoes.container.module'),
  },
  {
    path: 'colecoes/:id/:slug',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    // Needs both the id and the slug. A URL such as `colecoes/7` matches neither this route nor
    // the one above and falls through to the wildcard.
    loadChildren: () => import('@app/catalogue/pages/colecao/colecao.container.module'),
  },
  {
    path: 'tag/:tag/:tag_id',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/catalogue/pages/tag-produtos/tag-produtos.container.module'),
  },
  {
    path: 'loja',
    data: { bottomNavigationIsVisible: true, breadcrumb: 'Loja' },
    canActivate: [lojaAberta],
    runGuardsAndResolvers: depoisDoLogout,
    // The target of the shared breadcrumb parent. Like the home page, it stays open through a
    // logout, so its guards must run again then. The function replaces Angular's default rule, and
    // thus a mere change of parameters doesn't run them.
    loadChildren: () => import('@app/home-content/pages/home-ecommerce/home-ecommerce.container.module'),
  },
  {
    path: 'carrinho',
    data: { bottomNavigationIsVisible: true, compraEmProcesso: false, breadcrumb: 'Carrinho' },
    canActivate: [emOrdem(ExigeAutenticacaoGuard, CdGuard, CompraEmProcessoGuard)],
    // `compraEmProcesso` distinguishes the routes that share `CompraEmProcessoGuard`: false on the
    // pages that come before a purchase, true on the payment page. Set the value whenever this
    // guard is added to a route. There is no `AuthGuard`, so visitors may fill a cart unless the
    // supermarket demands a login.
    loadChildren: () => import('@app/cart-delivery/pages/carrinho/carrinho.container.module'),
  },
  {
    path: 'produto/:id/:slug',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    // The redirect below passes its `id` and `slug` on to this route, so the parameter names in
    // both must stay the same.
    loadChildren: () => import('@app/catalogue/pages/produto/produto.container.module'),
  },
  // Links to products that customers share from the phone app have this URL.
  { path: 'produtos/detalhe/:id/:slug', redirectTo: 'produto/:id/:slug' },
  {
    path: 'resumo-compra',
    pathMatch: 'full',
    data: { compraEmProcesso: false, breadcrumb: { label: 'Carrinho', fixedParent: { label: 'Home', link: '/' } } },
    // Keep `CompraEmProcessoGuard` before `CarrinhoGuard`. While a purchase is open, the cart is empty: the first guard
    // tells the customer about the purchase, but the second would open the shop without telling why.
    canActivate: [emOrdem(AuthGuard, CdGuard, CompraEmProcessoGuard, CarrinhoGuard, TelefoneValidadoGuard)],
    // `pathMatch: 'full'` keeps this entry away from `resumo-compra/perguntas/:insercao`, which
    // has other guards. From here on a login is required, and the phone is checked last, once it
    // is clear that there is something to buy.
    loadChildren: () => import('@app/checkout/pages/resumo-compra/resumo-compra.container.module'),
  },
  {
    path: 'destaques',
    data: { bottomNavigationIsVisible: true, breadcrumb: 'Destaques' },
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/catalogue/pages/oferta/oferta.container.module'),
  },
  {
    path: 'oferta/:tag',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    // Uses the module of `destaques` as well. That route gives no `tag`, so the page must work
    // with and without one.
    loadChildren: () => import('@app/catalogue/pages/oferta/oferta.container.module'),
  },
  {
    path: 'ofertas-detalhes/:id',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/catalogue/pages/ofertas-detalhes/ofertas-detalhes.container.module'),
  },
  {
    path: 'ofertas',
    data: { bottomNavigationIsVisible: true, breadcrumb: { label: 'Ofertas', fixedParent: loja } },
    canActivate: [lojaAberta],
    // Paths are compared by whole segments, so `ofertas-detalhes` above doesn't clash with this
    // one. The redirect from `promocoes` ends here.
    loadChildren: () => import('@app/catalogue/pages/ofertas/ofertas.container.module'),
  },
  {
    path: 'resumo-compra/perguntas/:insercao',
    data: { compraEmProcesso: false },
    canActivate: [emOrdem(ExigeAutenticacaoGuard, CdGuard, CompraEmProcessoGuard)],
    loadChildren: () => import('@app/checkout/pages/perguntas/perguntas.container.module'),
  },
  {
    path: 'pagamento',
    data: { compraEmProcesso: true, preload: true },
    canActivate: [emOrdem(ExigeAutenticacaoGuard, CdGuard, CompraEmProcessoGuard, TelefoneValidadoGuard)],
    // The opposite of the cart: `compraEmProcesso` is true, as there must be a purchase to pay
    // for. The wallet page `pagamento/carteira-digital` lies below this path and thus passes the
    // same guards, so don't restrict the entry to full matches. `preload` is plain route data and
    // takes effect only through a preloading strategy that reads it.
    loadChildren: () => import('@app/payment/pages/pagamento/pagamento.container.module'),
  },
  {
    path: 'substituir-produto',
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/checkout/pages/substituir-produto/substituir-produto.container.module'),
  },
  {
    path: 'mais-vendidos',
    data: { bottomNavigationIsVisible: true, breadcrumb: { label: 'Mais Vendidos', fixedParent: loja } },
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/catalogue/pages/mais-vendidos/mais-vendidos.container.module'),
  },
  {
    path: 'iframe/:iframeId',
    data: { bottomNavigationIsVisible: true },
    canActivate: [emOrdem(ExigeAutenticacaoGuard)],
    // Leaves out `CdGuard`, so the page opens even if no store has been chosen.
    loadChildren: () => import('@app/shell/pages/iframe/iframe.container.module'),
  },
  {
    path: 'validar-telefone',
    children: [
      {
        path: '',
        canActivate: [emOrdem(AuthGuard)],
        // Asks for the login alone. Adding `TelefoneValidadoGuard` would shut out exactly the
        // customers who still have to validate their phone.
        loadChildren: () => import('@app/account/pages/validar-numero-celular/validar-numero-celular.container.module'),
      },
      {
        path: ':tipo-validacao',
        // Opens without the login that its sibling demands. The hyphen belongs to the parameter's
        // name, so read it as `params['tipo-validacao']`.
        loadChildren: () => import('@app/account/pages/validar-numero-celular/validar-numero-celular.container.module'),
      },
    ],
  },
  {
    path: 'compra-finalizada/:compra',
    data: { bottomNavigationIsVisible: true },
    // The page that follows a payment. It can't have `CompraEmProcessoGuard` with
    // `compraEmProcesso: true`, because a finished purchase is no longer in process.
    loadChildren: () => import('@app/checkout/pages/compra-resumo-final/compra-resumo-final.container.module'),
  },
  {
    path: 'carrinho-antigo',
    data: { bottomNavigationIsVisible: false },
    canActivate: [emOrdem(ExigeAutenticacaoGuard)],
    loadChildren: () => import('@app/cart-delivery/pages/carrinho-antigo/carrinho-antigo.container.module'),
  },
  {
    path: 'vitrines/:id',
    data: { bottomNavigationIsVisible: true, breadcrumb: { label: 'Vitrines', fixedParent: loja } },
    canActivate: [lojaAberta],
    loadChildren: () => import('@app/catalogue/pages/vitrines/vitrines.container.module'),
  },
  // The sections of the omnichannel home link to these URLs.
  { path: 'promocoes', pathMatch: 'full', redirectTo: 'ofertas' },
  { path: 'politicas', pathMatch: 'full', redirectTo: 'institucional/pagina/politica-de-privacidade' },
  { path: 'fidelidade', pathMatch: 'full', redirectTo: 'cashback' },
];

/**
 * Pages of a customer's own account. Each entry demands a login, either by itself or through
 * `cadastroCompleto`, and guards on a parent protect its children too. A new child needs no guard
 * of its own, but a new top-level entry does. These routes share one level with `publicRoutes`,
 * which are tried first, so a path used in both would open the public page.
 */
export const accountRoutes: Routes = [
  {
    path: 'cashback',
    data: { bottomNavigationIsVisible: true },
    canActivate: [emOrdem(AuthGuard)],
    // The redirect from `fidelidade` leads here, so visitors who follow that link meet the login
    // as well.
    loadChildren: () => import('@app/orders-rewards/pages/extrato-cashback/extrato-cashback.container.module'),
  },
  {
    path: 'favoritos',
    data: { bottomNavigationIsVisible: true, breadcrumb: 'Favoritos' },
    canActivate: [emOrdem(AuthGuard)],
    loadChildren: () => import('@app/lists-recipes/pages/favoritos/favoritos.container.module'),
  },
  {
    path: 'notifications',
    data: { bottomNavigationIsVisible: true },
    canActivate: [emOrdem(AuthGuard)],
    loadChildren: () => import('@app/orders-rewards/pages/notificacoes/notificacoes.container.module'),
  },
  {
    path: 'convide-amigos',
    data: { bottomNavigationIsVisible: true },
    canActivate: [emOrdem(AuthGuard)],
    loadChildren: () => import('@app/orders-rewards/pages/convide-amigos/convide-amigos.container.module'),
  },
  {
    path: 'minhas-listas',
    canActivate: [cadastroCompleto],
    children: [
      {
        path: '',
        pathMatch: 'full',
        data: { bottomNavigationIsVisible: true },
        // Needs `pathMatch: 'full'`, since the empty path would otherwise be tried for the detail
        // pages too.
        loadChildren: () => import('@app/lists-recipes/pages/minhas-listas/minhas-listas.container.module'),
      },
      {
        path: 'detalhes',
        data: { bottomNavigationIsVisible: false },
        loadChildren: () =>
          import('@app/lists-recipes/pages/minhas-listas-detalhes/minhas-listas-detalhes.container.module'),
      },
      {
        path: 'detalhes/:id',
        data: { bottomNavigationIsVisible: false },
        // The same page with the id of a list in the URL. Through the route above, `id` is
        // undefined.
        loadChildren: () =>
          import('@app/lists-recipes/pages/minhas-listas-detalhes/minhas-listas-detalhes.container.module'),
      },
    ],
  },
  {
    path: 'minha-conta',
    canActivate: [cadastroCompleto],
    children: [
      {
        path: '',
        pathMatch: 'full',
        data: { bottomNavigationIsVisible: true },
        loadChildren: () => import('@app/account/pages/perfil/perfil.container.module'),
      },
      {
        path: 'endereco',
        loadChildren: () => import('@app/cart-delivery/pages/endereco/endereco.container.module'),
      },
      {
        path: 'cupons-de-credito',
        data: { bottomNavigationIsVisible: true },
        loadChildren: () => import('@app/orders-rewards/pages/cupons/cupons.container.module'),
      },
      {
        path: 'dados-cadastrais',
        // This module also serves `dados-comerciais` and `completar-cadastro`. The three routes
        // pass no data, so the page can tell them apart only by the URL.
        loadChildren: () => import('@app/account/pages/meus-dados/meus-dados.container.module'),
      },
      {
        path: 'dados-comerciais',
        loadChildren: () => import('@app/account/pages/meus-dados/meus-dados.container.module'),
      },
      {
        path: 'alterar-senha',
        loadChildren: () => import('@app/account/pages/alterar-senha/alterar-senha.container.module'),
      },
      {
        path: 'historico-de-compras',
        data: { bottomNavigationIsVisible: true },
        loadChildren: () => import('@app/orders-rewards/pages/compras/compras.container.module'),
      },
      {
        path: 'pedidos/solicitar-troca-ou-devolucao/:id',
        // There is no page for `pedidos` alone, so a shortened URL ends at the wildcard and opens
        // the first page.
        loadChildren: () => import('@app/orders-rewards/pages/troca-devolucao/troca-devolucao.container.module'),
      },
      {
        path: 'detalhes-compra/:compra',
        data: { bottomNavigationIsVisible: true },
        loadChildren: () => import('@app/orders-rewards/pages/compra/compra.container.module'),
      },
      {
        path: 'excluir-conta',
        loadChildren: () => import('@app/account/pages/excluir-conta/excluir-conta.container.module'),
      },
      {
        path: 'completar-cadastro',
        // Lies under `cadastroCompleto` like its siblings. `CadastroIncompletoGuard` therefore has
        // to let this address pass, or customers could never complete their registration.
        loadChildren: () => import('@app/account/pages/meus-dados/meus-dados.container.module'),
      },
    ],
  },
];

/** Pages outside `LayoutContainerComponent`. They open even while the store is closed. */
export const outsideLayoutRoutes: Routes = [
  {
    path: 'manutencao',
    // Must stay outside the layout route. Inside, `ManutencaoGuard` would also decide about the
    // very page that is meant for a closed store.
    loadChildren: () => import('@app/shell/pages/manutencao/manutencao.container.module'),
  },
  // The code of this page is part of the first download, because it couldn't be loaded later without a connection.
  { path: 'sem-conexao', loadChildren: () => SemConexaoContainerModule },
  { path: '**', redirectTo: '' },
];

/**
 * The layout route has an empty path and is tried first for any URL; if none of its children
 * match, Angular goes on to the routes outside. `ManutencaoGuard` runs when the layout is created
 * and not for each change of page within it. After a logout, `AppRouteReuseStrategy` has the
 * layout created again, so the guard runs then too.
 */
export const appRoutes: Routes = [
  {
    path: '',
    component: LayoutContainerComponent,
    canActivate: [emOrdem(ManutencaoGuard)],
    children: [...publicRoutes, ...accountRoutes],
  },
  ...outsideLayoutRoutes,
];
