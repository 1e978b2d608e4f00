/**
 * Describes one entry of the app's navigation and holds the list of entries, from the tabs to the
 * menu and the logout. An entry is plain data: an icon, texts and a target, with optional fields
 * that change how or when it is shown. The account page builds its own list from the same
 * interface, so a change to a field touches both lists. The same `key` can have a different
 * `value` there: `profile` has `minha-conta` here and `perfil` on the account page.
 */
export interface NavigationItem {
  key: string;
  /** The icon's class without "icon-". */
  icon: string;
  title: string;
  /**
   * May hold a placeholder in double braces, such as `{{cashback_update_value}}`. It is plain text
   * here, so it has to be replaced before the customer sees it.
   */
  subtitle?: string;
  info?: string;
  /** The route that the entry opens, or the URL of an outside page. */
  value: string;
  /** True for the raised tab in the middle, which shows how many products are in the cart. */
  center?: boolean;
  /**
   * The entries set this to true or leave it out, so undefined has to count as false.
   */
  availableWhenLoggedOut?: boolean;
  color?: string;
  /**
   * The account page sets this on the last entry of a group, such as `notifications` after
   * `profile`.
   */
  showDivider?: boolean;
  /** The number on the tab. Only the bottom navigation sets `badge` and `active`. */
  badge?: string | number | null;
  active?: boolean;
  /** `image`, `isIframe` and `isLoginRequired` are set only for entries that open an outside page. */
  image?: string | null;
  isIframe?: boolean;
  isLoginRequired?: boolean;
}

/**
 * This array and its objects are mutable and shared by all importers. Copy an entry before setting
 * `badge` or `active`, or the change shows up wherever the list is used.
 */
export const MenuItens: NavigationItem[] = [
  { key: 'home', icon: 'home', title: 'Início', value: 'home' },
  { key: 'shop', icon: 'shopping_basket', title: 'Loja', value: 'loja' },
  { key: 'shopping_cart', icon: 'shopping_cart', title: 'Carrinho', value: 'carrinho', center: true },
  {
    key: 'cashback',
    icon: 'cashback',
    title: 'Cashback',
    subtitle: '{{cashback_update_value}}',
    info: '{{cashback_value}}',
    value: 'cashback',
  },
  {
    key: 'profile',
    icon: 'account_circle',
    title: 'Meu Perfil',
    subtitle: 'Dados cadastrais, Cupons e Endereços',
    value: 'minha-conta',
  },
  {
    key: 'purchases',
    icon: 'inbox',
    title: 'Minhas Compras',
    subtitle: 'Histórico de Compras e Trocas e Devoluções',
    value: 'minha-conta/historico-de-compras',
  },
  {
    key: 'lists',
    icon: 'list_alt',
    title: 'Minhas Listas',
    subtitle: 'Acesso à suas Listas de Compras',
    value: 'minhas-listas',
  },
  {
    key: 'favorites',
    icon: 'favorite_border',
    title: 'Favoritos',
    subtitle: 'Seus produtos comprados recentemente',
    value: 'favoritos',
  },
  {
    key: 'departments',
    icon: 'apps',
    title: 'Departamentos',
    subtitle: 'Produtos separados por departamentos',
    value: 'departamentos',
    availableWhenLoggedOut: true,
  },
  {
    key: 'promotions',
    icon: 'local_offer',
    title: 'Ofertas',
    subtitle: 'Descontos imperdíveis para você',
    value: 'ofertas',
    availableWhenLoggedOut: true,
  },
  {
    key: 'collections',
    icon: 'spa',
    title: 'Coleções',
    subtitle: 'Produtos veganos, fitness e muito mais',
    value: 'colecoes',
    availableWhenLoggedOut: true,
  },
  {
    key: 'recipes',
    icon: 'local_dining',
    title: 'Receitas',
    subtitle: 'Aprenda a fazer as melhores receitas',
    value: 'receitas',
    availableWhenLoggedOut: true,
  },
  {
    key: 'invite',
    icon: 'people',
    title: 'Convide Amigos',
    subtitle: 'Convide amigos e ganhe recompensas',
    value: 'convide-amigos',
  },
  {
    key: 'contact',
    icon: 'message',
    title: 'Fale Conosco',
    subtitle: 'Entre em contato com nosso time',
    value: 'fale-conosco',
    availableWhenLoggedOut: true,
  },
  {
    key: 'institutional',
    icon: 'info',
    title: 'Institucional',
    subtitle: 'Saiba um pouco mais sobre nós',
    value: 'institucional',
    availableWhenLoggedOut: true,
  },
  {
    key: 'policy',
    icon: 'insert_drive_file',
    title: 'Termos de Uso',
    subtitle: 'Confira nossos termos de uso',
    value: 'termos-uso',
    availableWhenLoggedOut: true,
  },
  { key: 'menu', icon: 'menu', title: 'Menu', value: 'menu' },
  { key: 'search', icon: 'search', title: 'Buscar', value: 'busca' },
  {
    key: 'logout',
    icon: 'close',
    title: 'Deslogar',
    subtitle: 'Desconecte da sua conta',
    value: 'logout',
    color: 'red',
  },
];
