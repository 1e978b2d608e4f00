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
const cadastroCompleto = emOrdem(AuthGuard, CadastroIncompletoGuard, TelefoneValidadoGuard);

/** Runs the guards of the open page again after a logout, because visitors may not be allowed to see the page. */
const depoisDoLogout: RunGuardsAndResolvers = () => inject(AppRouteReuseStrategy).startsAnew;

const loja = { label: 'Loja', link: '/' };

export const publicRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: () => inject(HomeOmniGuard).firstPage },
  {
    path: 'home',
    data: { bottomNavigationIsVisible: true, breadcrumb: { label: 'Home' } },
    canActivate: [emOrdem(ExigeAutenticacaoGuard, CdGuard, HomeOmniGuard)],
    runGuardsAndResolvers: depoisDoLogout,
    loadChildren: async () =>
      (await import('@app/home-content/pages/home-omnichannel/home-omnichannel.container.module'))
        .HomeOmnichannelContainerModule,
  },
  {
    path: 'login',
    loadChildren: async () => (await import('@app/account/pages/login/login.container.module')).LoginContainerModule,
  },
  {
    path: 'cadastrar',
    loadChildren: async () =>
      (await import('@app/account/pages/cadastro/cadastro.container.module')).CadastroContainerModule,
  },
  {
    path: 'menu',
    data: {
      bottomNavigationIsVisible: true,
      breadcrumb: 'Menu',
    },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/shell/pages/menu/main-menu.container.module')).MainMenuContainerModule,
  },
  {
    path: 'termos-uso',
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/account/pages/termos-uso/termos-uso.container.module')).TermosUsoContainerModule,
  },
  {
    path: 'departamentos',
    data: { bottomNavigationIsVisible: true, breadcrumb: { getFromParentLink: true, fixedParent: loja } },
    canActivate: [lojaAberta],
    children: [
      {
        path: '',
        loadChildren: async () =>
          (
            await import('@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.container.module')
          ).ClassificacaoMercadologicaContainerModule,
      },
      {
        path: ':departamento',
        loadChildren: async () =>
          (
            await import('@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.container.module')
          ).ClassificacaoMercadologicaContainerModule,
      },
      {
        path: ':departamento/:secao',
        loadChildren: async () =>
          (
            await import('@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.container.module')
          ).ClassificacaoMercadologicaContainerModule,
      },
    ],
  },
  {
    path: 'receitas',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/lists-recipes/pages/lista-receitas/lista-receitas.container.module'))
        .ListaReceitasContainerModule,
  },
  {
    path: 'receita/:id',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/lists-recipes/pages/receita/receita.container.module')).ReceitaContainerModule,
  },
  {
    path: 'receita/:id/ingredientes/:lista_id',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/lists-recipes/pages/ingredientes-receita/ingredientes-receita.container.module'))
        .IngredientesReceitaContainerModule,
  },
  {
    path: 'receita/:id/ingredientes/:lista_id/comprar/:comprar',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/lists-recipes/pages/ingredientes-receita/ingredientes-receita.container.module'))
        .IngredientesReceitaContainerModule,
  },
  {
    path: 'entrega-retirada',
    loadChildren: async () =>
      (await import('@app/cart-delivery/pages/entrega-retirada/entrega-retirada.container.module'))
        .EntregaRetiradaContainerModule,
  },
  {
    path: 'institucional',
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/home-content/pages/institucional/institucional.container.module'))
        .InstitucionalContainerModule,
  },
  {
    path: 'clientes/redefinirSenha',
    canActivateChild: [chaveForaDoEndereco],
    loadChildren: async () =>
      (await import('@app/account/pages/recuperar-senha/recuperar-senha.container.module'))
        .RecuperarSenhaContainerModule,
  },
  {
    path: 'sobre',
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/home-content/pages/sobre/sobre.container.module')).SobreContainerModule,
  },
  {
    path: 'busca',
    data: { bottomNavigationIsVisible: true, breadcrumb: { label: 'Busca', fixedParent: loja } },
    canActivate: [lojaAberta],
    loadChildren: async () => (await import('@app/catalogue/pages/busca/busca.container.module')).BuscaContainerModule,
  },
  {
    path: 'compartilhar-lista/:slug',
    canActivate: [emOrdem(AuthGuard)],
    loadChildren: async () =>
      (await import('@app/lists-recipes/pages/convite-lista/convite-lista.container.module'))
        .ConviteListaContainerModule,
  },
  {
    path: 'filtro',
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/filtro/filtro.container.module')).FiltroContainerModule,
  },
  {
    path: 'nao-encontrado',
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/nao-encontrado/nao-encontrado.container.module'))
        .NaoEncontradoContainerModule,
  },
  {
    path: 'fale-conosco',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/home-content/pages/fale-conosco/fale-conosco.container.module')).FaleConoscoContainerModule,
  },
  {
    path: 'colecoes',
    pathMatch: 'full',
    data: { bottomNavigationIsVisible: true, breadcrumb: 'Coleções' },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/colecoes/colecoes.container.module')).ColecoesContainerModule,
  },
  {
    path: 'colecoes/:id/:slug',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/colecao/colecao.container.module')).ColecaoContainerModule,
  },
  {
    path: 'tag/:tag/:tag_id',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/tag-produtos/tag-produtos.container.module')).TagProdutosContainerModule,
  },
  {
    path: 'loja',
    data: { bottomNavigationIsVisible: true, breadcrumb: 'Loja' },
    canActivate: [lojaAberta],
    runGuardsAndResolvers: depoisDoLogout,
    loadChildren: async () =>
      (await import('@app/home-content/pages/home-ecommerce/home-ecommerce.container.module'))
        .HomeEcommerceContainerModule,
  },
  {
    path: 'carrinho',
    data: { bottomNavigationIsVisible: true, compraEmProcesso: false, breadcrumb: 'Carrinho' },
    canActivate: [emOrdem(ExigeAutenticacaoGuard, CdGuard, CompraEmProcessoGuard)],
    loadChildren: async () =>
      (await import('@app/cart-delivery/pages/carrinho/carrinho.container.module')).CarrinhoContainerModule,
  },
  {
    path: 'produto/:id/:slug',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/produto/produto.container.module')).ProdutoContainerModule,
  },
  // Links to products that customers share from the phone app have this URL.
  { path: 'produtos/detalhe/:id/:slug', redirectTo: 'produto/:id/:slug' },
  {
    path: 'resumo-compra',
    pathMatch: 'full',
    data: { compraEmProcesso: false, breadcrumb: { label: 'Carrinho', fixedParent: { label: 'Home', link: '/' } } },
    // Keep `CompraEmProcessoGuard` before `CarrinhoGuard`: it tells the customer about an open purchase. Such a
    // purchase leaves the cart empty, and for an empty cart `CarrinhoGuard` opens the shop without telling why.
    canActivate: [emOrdem(AuthGuard, CdGuard, CompraEmProcessoGuard, CarrinhoGuard, TelefoneValidadoGuard)],
    loadChildren: async () =>
      (await import('@app/checkout/pages/resumo-compra/resumo-compra.container.module')).ResumoCompraContainerModule,
  },
  {
    path: 'destaques',
    data: { bottomNavigationIsVisible: true, breadcrumb: 'Destaques' },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/oferta/oferta.container.module')).OfertaContainerModule,
  },
  {
    path: 'oferta/:tag',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/oferta/oferta.container.module')).OfertaContainerModule,
  },
  {
    path: 'ofertas-detalhes/:id',
    data: { bottomNavigationIsVisible: true },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/ofertas-detalhes/ofertas-detalhes.container.module'))
        .OfertasDetalhesContainerModule,
  },
  {
    path: 'ofertas',
    data: { bottomNavigationIsVisible: true, breadcrumb: { label: 'Ofertas', fixedParent: loja } },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/ofertas/ofertas.container.module')).OfertasContainerModule,
  },
  {
    path: 'resumo-compra/perguntas/:insercao',
    data: { compraEmProcesso: false },
    canActivate: [emOrdem(ExigeAutenticacaoGuard, CdGuard, CompraEmProcessoGuard)],
    loadChildren: async () =>
      (await import('@app/checkout/pages/perguntas/perguntas.container.module')).PerguntasContainerModule,
  },
  {
    path: 'pagamento',
    data: { compraEmProcesso: true, preload: true },
    canActivate: [emOrdem(ExigeAutenticacaoGuard, CdGuard, CompraEmProcessoGuard, TelefoneValidadoGuard)],
    loadChildren: async () =>
      (await import('@app/payment/pages/pagamento/pagamento.container.module')).PagamentoContainerModule,
  },
  {
    path: 'substituir-produto',
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/checkout/pages/substituir-produto/substituir-produto.container.module'))
        .SubstituirProdutoContainerModule,
  },
  {
    path: 'mais-vendidos',
    data: { bottomNavigationIsVisible: true, breadcrumb: { label: 'Mais Vendidos', fixedParent: loja } },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/mais-vendidos/mais-vendidos.container.module')).MaisVendidosContainerModule,
  },
  {
    path: 'iframe/:iframeId',
    data: { bottomNavigationIsVisible: true },
    canActivate: [emOrdem(ExigeAutenticacaoGuard)],
    loadChildren: async () => (await import('@app/shell/pages/iframe/iframe.container.module')).IframeContainerModule,
  },
  {
    path: 'validar-telefone',
    children: [
      {
        path: '',
        canActivate: [emOrdem(AuthGuard)],
        loadChildren: async () =>
          (await import('@app/account/pages/validar-numero-celular/validar-numero-celular.container.module'))
            .ValidarNumeroCelularContainerModule,
      },
      {
        path: ':tipo-validacao',
        loadChildren: async () =>
          (await import('@app/account/pages/validar-numero-celular/validar-numero-celular.container.module'))
            .ValidarNumeroCelularContainerModule,
      },
    ],
  },
  {
    path: 'compra-finalizada/:compra',
    data: { bottomNavigationIsVisible: true },
    loadChildren: async () =>
      (await import('@app/checkout/pages/compra-resumo-final/compra-resumo-final.container.module'))
        .CompraResumoFinalContainerModule,
  },
  {
    path: 'carrinho-antigo',
    data: { bottomNavigationIsVisible: false },
    canActivate: [emOrdem(ExigeAutenticacaoGuard)],
    loadChildren: async () =>
      (await import('@app/cart-delivery/pages/carrinho-antigo/carrinho-antigo.container.module'))
        .CarrinhoAntigoContainerModule,
  },
  {
    path: 'vitrines/:id',
    data: { bottomNavigationIsVisible: true, breadcrumb: { label: 'Vitrines', fixedParent: loja } },
    canActivate: [lojaAberta],
    loadChildren: async () =>
      (await import('@app/catalogue/pages/vitrines/vitrines.container.module')).VitrinesContainerModule,
  },
  // The sections of the omnichannel home link to these URLs.
  { path: 'promocoes', pathMatch: 'full', redirectTo: 'ofertas' },
  { path: 'politicas', pathMatch: 'full', redirectTo: 'institucional/pagina/politica-de-privacidade' },
  { path: 'fidelidade', pathMatch: 'full', redirectTo: 'cashback' },
];

export const accountRoutes: Routes = [
  {
    path: 'cashback',
    data: { bottomNavigationIsVisible: true },
    canActivate: [emOrdem(AuthGuard)],
    loadChildren: async () =>
      (await import('@app/orders-rewards/pages/extrato-cashback/extrato-cashback.container.module'))
        .ExtratoCashbackContainerModule,
  },
  {
    path: 'favoritos',
    data: { bottomNavigationIsVisible: true, breadcrumb: 'Favoritos' },
    canActivate: [emOrdem(AuthGuard)],
    loadChildren: async () =>
      (await import('@app/lists-recipes/pages/favoritos/favoritos.container.module')).FavoritosContainerModule,
  },
  {
    path: 'notifications',
    data: { bottomNavigationIsVisible: true },
    canActivate: [emOrdem(AuthGuard)],
    loadChildren: async () =>
      (await import('@app/orders-rewards/pages/notificacoes/notificacoes.container.module'))
        .NotificacoesContainerModule,
  },
  {
    path: 'convide-amigos',
    data: { bottomNavigationIsVisible: true },
    canActivate: [emOrdem(AuthGuard)],
    loadChildren: async () =>
      (await import('@app/orders-rewards/pages/convide-amigos/convide-amigos.container.module'))
        .ConvideAmigosContainerModule,
  },
  {
    path: 'minhas-listas',
    canActivate: [cadastroCompleto],
    children: [
      {
        path: '',
        pathMatch: 'full',
        data: { bottomNavigationIsVisible: true },
        loadChildren: async () =>
          (await import('@app/lists-recipes/pages/minhas-listas/minhas-listas.container.module'))
            .MinhasListasContainerModule,
      },
      {
        path: 'detalhes',
        data: { bottomNavigationIsVisible: false },
        loadChildren: async () =>
          (await import('@app/lists-recipes/pages/minhas-listas-detalhes/minhas-listas-detalhes.container.module'))
            .MinhasListasDetalhesContainerModule,
      },
      {
        path: 'detalhes/:id',
        data: { bottomNavigationIsVisible: false },
        loadChildren: async () =>
          (await import('@app/lists-recipes/pages/minhas-listas-detalhes/minhas-listas-detalhes.container.module'))
            .MinhasListasDetalhesContainerModule,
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
        loadChildren: async () =>
          (await import('@app/account/pages/perfil/perfil.container.module')).PerfilContainerModule,
      },
      {
        path: 'endereco',
        loadChildren: async () =>
          (await import('@app/cart-delivery/pages/endereco/endereco.container.module')).EnderecoContainerModule,
      },
      {
        path: 'cupons-de-credito',
        data: { bottomNavigationIsVisible: true },
        loadChildren: async () =>
          (await import('@app/orders-rewards/pages/cupons/cupons.container.module')).CuponsContainerModule,
      },
      {
        path: 'dados-cadastrais',
        loadChildren: async () =>
          (await import('@app/account/pages/meus-dados/meus-dados.container.module')).MeusDadosContainerModule,
      },
      {
        path: 'dados-comerciais',
        loadChildren: async () =>
          (await import('@app/account/pages/meus-dados/meus-dados.container.module')).MeusDadosContainerModule,
      },
      {
        path: 'alterar-senha',
        loadChildren: async () =>
          (await import('@app/account/pages/alterar-senha/alterar-senha.container.module')).AlterarSenhaContainerModule,
      },
      {
        path: 'historico-de-compras',
        data: { bottomNavigationIsVisible: true },
        loadChildren: async () =>
          (await import('@app/orders-rewards/pages/compras/compras.container.module')).ComprasContainerModule,
      },
      {
        path: 'pedidos/solicitar-troca-ou-devolucao/:id',
        loadChildren: async () =>
          (await import('@app/orders-rewards/pages/troca-devolucao/troca-devolucao.container.module'))
            .TrocaDevolucaoContainerModule,
      },
      {
        path: 'detalhes-compra/:compra',
        data: { bottomNavigationIsVisible: true },
        loadChildren: async () =>
          (await import('@app/orders-rewards/pages/compra/compra.container.module')).CompraContainerModule,
      },
      {
        path: 'excluir-conta',
        loadChildren: async () =>
          (await import('@app/account/pages/excluir-conta/excluir-conta.container.module')).ExcluirContaContainerModule,
      },
      {
        path: 'completar-cadastro',
        loadChildren: async () =>
          (await import('@app/account/pages/meus-dados/meus-dados.container.module')).MeusDadosContainerModule,
      },
    ],
  },
];

/** Pages outside `LayoutContainerComponent`. They open even while the store is closed. */
export const outsideLayoutRoutes: Routes = [
  {
    path: 'manutencao',
    loadChildren: async () =>
      (await import('@app/shell/pages/manutencao/manutencao.container.module')).ManutencaoContainerModule,
  },
  // The code of this page is part of the first download, because it couldn't be loaded later without a connection.
  { path: 'sem-conexao', loadChildren: () => SemConexaoContainerModule },
  { path: '**', redirectTo: '' },
];

export const appRoutes: Routes = [
  {
    path: '',
    component: LayoutContainerComponent,
    canActivate: [emOrdem(ManutencaoGuard)],
    children: [...publicRoutes, ...accountRoutes],
  },
  ...outsideLayoutRoutes,
];
