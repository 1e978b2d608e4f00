/*
 * Supplies the menu entries, breadcrumbs, customer name and page title for the frame around the
 * account pages. The entries and breadcrumbs are fixed lists, while the other values are signals
 * fed by streams. The title is matched against `MinhaContaMenuItems`, a separate list from
 * `ENTRIES`, so a page added to one list must be added to the other by hand.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router, RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { filter, map } from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { MinhaContaMenuItems } from '@app/core/models/tabelas/minha-conta-menu-items';
import { AuthService } from '@app/state/catalogue-customer/cliente/auth.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { BreadcrumbModule } from '@app/ui-kit/breadcrumb/breadcrumb.module';

interface Entry {
  label: string;
  icon: string;
  link: string;
  divider?: boolean;
}

const ENTRIES: Entry[] = [
  { label: 'Cashback', icon: 'cashback', link: '/minha-conta/cashback', divider: true },
  { label: 'Meu Perfil', icon: 'person', link: '/minha-conta/perfil' },
  { label: 'Meu Endereços', icon: 'home', link: '/minha-conta/endereco' },
  { label: 'Notificações', icon: 'notifications', link: '/minha-conta/notifications' },
  { label: 'Minhas Compras', icon: 'shopping_cart', link: '/minha-conta/historico-de-compras' },
  { label: 'Minhas Listas', icon: 'list_alt', link: '/minha-conta/minhas-listas' },
  { label: 'Meus Favoritos', icon: 'favorite_border', link: '/minha-conta/favoritos', divider: true },
  { label: 'Convide Amigos', icon: 'people', link: '/minha-conta/convide-amigos', divider: true },
];

/** Surrounds the account pages on a wide screen. No route uses this component today. */
@Component({
  selector: 'qor-minha-conta-container',
  imports: [BreadcrumbModule, RouterLink, RouterLinkActive, RouterOutlet],
  templateUrl: './minha-conta.container.html',
  styleUrl: './minha-conta.container.scss',
})
export class MinhaContaContainerComponent {
  private readonly router = inject(Router);
  private readonly authService = inject(AuthService);

  protected readonly entries = ENTRIES;
  protected readonly breadcrumbs = [
    { label: 'Home', link: '/' },
    { label: 'Meu Perfil', link: '/minha-conta' },
    { label: 'Dados Pessoais', link: '/minha-conta/perfil' },
  ];
  protected readonly isDesktop = toSignal(inject(LayoutUtilsService).isDesktop$);
  /**
   * Undefined until the first customer arrives. A later null is filtered out before the
   * destructuring, which would throw on it, so the last name stays.
   */
  protected readonly userName = toSignal(
    inject(ClienteFacade).cliente$.pipe(
      filter((cliente) => cliente !== null),
      map(({ nome, sobrenome }) => `${nome} ${sobrenome}`),
    ),
  );
  /**
   * The first menu item's title stands until a navigation matches; with an empty list it is
   * undefined.
   */
  protected readonly activeMenuTitle = signal(MinhaContaMenuItems[0]?.title);

  constructor() {
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(),
      )
      .subscribe(({ url }) => {
        // `cupons-de-credito` gets its title here instead of from the list. For
        // `/minha-conta/perfil`, the item whose `value` is `perfil` is looked up. An address that
        // matches nothing keeps the previous title.
        const title =
          url === '/minha-conta/cupons-de-credito'
            ? 'Cupons'
            : MinhaContaMenuItems.find(({ value }) => url === `/minha-conta/${value}`)?.title;
        if (title) this.activeMenuTitle.set(title);
      });
  }

  protected logout(): void {
    this.authService.logout();
    void this.router.navigateByUrl('/loja');
  }
}
