const ROUTES: Record<string, string> = {
  pag_home: '/loja',
  pag_fidelidade: '/fidelidade',
  pag_perfil: '/minha-conta',
  pag_cashback: '/cashback',
  pag_compras: '/minha-conta/historico-de-compras',
  pag_listas: '/minhas-listas',
  pag_favoritos: '/favoritos',
  pag_departamentos: '/departamentos',
  pag_promocoes: '/promocoes',
  pag_colecoes: '/colecoes',
  pag_receitas: '/receitas',
  pag_convide_amigos: '/convide-amigos',
  pag_fale_conosco: '/fale-conosco',
  pag_institucional: '/institucional',
  pag_termos: '/termos-uso',
  pag_politicas: '/politicas',
  pag_home_omni: '/home',
  pag_menu: '/menu',
  pag_busca: '/busca',
};

/**
 * Returns the URL that a link opens. For the app's own pages the store sends a key of `ROUTES`; any other text is a URL
 * already.
 */
export const prepareLink = (link: string | null | undefined): string | null => (link && ROUTES[link]) || (link ?? null);
