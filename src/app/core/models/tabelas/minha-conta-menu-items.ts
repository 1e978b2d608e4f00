import { type NavigationItem } from '@app/core/models/tabelas/menu-itens';

/** The entries of the account page; `value` is the route below "/minha-conta/". */
export const MinhaContaMenuItems: NavigationItem[] = [
  {
    key: 'cashback',
    icon: 'cashback',
    title: 'Cashback',
    info: '{{cashback_value}}',
    value: 'cashback',
    showDivider: true,
  },
  { key: 'profile', icon: 'account_circle', title: 'Meu Perfil', value: 'perfil' },
  { key: 'notifications', icon: 'notifications', title: 'Notificações', value: 'notifications', showDivider: true },
  { key: 'purchases', icon: 'inbox', title: 'Minhas Compras', value: 'historico-de-compras' },
  { key: 'lists', icon: 'list_alt', title: 'Minhas Listas', value: 'minhas-listas' },
  { key: 'favorites', icon: 'favorite_border', title: 'Meus Favoritos', value: 'favoritos', showDivider: true },
  { key: 'invite', icon: 'people', title: 'Convide Amigos', value: 'convide-amigos', showDivider: true },
];
