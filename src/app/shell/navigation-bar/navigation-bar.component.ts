import { Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular';
import { type NavigationItem } from '@app/core/models/tabelas/menu-itens';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { NavigationBarItemComponent } from '@app/shell/navigation-bar/navigation-bar-item.component';
import { AuthService } from '@app/state/catalogue-customer/cliente/auth.service';

/** This tab is highlighted if the open page belongs to no tab. */
const DEFAULT_VALUE = 'menu';

/**
 * Shows the tabs, and highlights the one that belongs to the open page. The first press on the centre tab opens its
 * page, the next press closes this page.
 */
@Component({
  selector: 'qor-navigation-bar',
  imports: [NavigationBarItemComponent],
  template: `
    <nav aria-label="Navegação principal" [class.plain]="!center() || type() !== 'type_1'">
      @for (item of itens(); track item.key) {
        <qor-navigation-bar-item [item]="item" [type]="type()" (itemClick)="handleItemClick($event)" />
      }
    </nav>
  `,
  styles: `
    nav {
      position: relative;
      display: flex;
      width: 100%;
      flex-wrap: nowrap;
      isolation: isolate;
      overflow-x: clip;
    }

    /** The bar's background. If there is a raised tab in the centre, that tab draws the background instead. */
    .plain::before {
      position: absolute;
      z-index: -1;
      background: var(--qor-component-navigation-bar-color-background, #fff);
      box-shadow: 0 -2px 1px rgb(0 0 0 / 10%);
      content: '';
      inset: 17px 0 0;
    }

    /** If there are six tabs, tabs with short labels leave space for tabs with long labels. */
    @media (max-width: 480px) {
      nav:has(> :nth-child(6)) > :not(.center) {
        min-width: 36px;
        flex-basis: auto;
      }
    }
  `,
})
export class NavigationBarComponent {
  private readonly router = inject(Router);
  private readonly navController = inject(NavController);
  private readonly goBackService = inject(GoBackService);
  private readonly authService = inject(AuthService);

  readonly tabItens = input<NavigationItem[]>([]);
  readonly itensInCart = input(0);
  readonly type = input('type_1');
  /** Marks this tab without opening its page. */
  readonly itemActive = input<NavigationItem | null>();

  private readonly marked = signal('');
  protected readonly center = computed(() => this.tabItens().find(({ center }) => center));
  protected readonly itens = computed(() =>
    this.tabItens().map((item) => ({
      ...item,
      active: item.value === this.marked(),
      ...(item.center && { badge: this.itensInCart() }),
    })),
  );

  /** True if there is a page to return to when the customer closes the cart with the centre tab. */
  private hasPageBefore = false;

  constructor() {
    effect(() => {
      this.tabItens();
      untracked(() => this.highlightOpenPage());
    });
    effect(() => {
      const item = this.itemActive();
      if (item) untracked(() => this.activate(item.value));
    });

    // A press highlights its tab at once. If the page doesn't open after all, highlight the tab of the open page again.
    injectNavigationEnd()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.highlightOpenPage());
  }

  protected handleItemClick({ key, value }: NavigationItem): void {
    if (key === 'logout') {
      this.authService.logout();
    } else if (value === this.center()?.value && value === firstSegment(this.router.url)) {
      this.closeCenter();
    } else {
      this.activate(value);
      this.redirectTo(value);
    }
  }

  private highlightOpenPage(): void {
    const segment = firstSegment(this.router.url);
    this.activate(this.tabItens().some(({ value }) => value === segment) ? segment : DEFAULT_VALUE);
  }

  private activate(value: string): void {
    if (this.marked() && this.marked() !== value) this.hasPageBefore = true;
    this.marked.set(value);
  }

  private closeCenter(): void {
    if (this.hasPageBefore) this.goBackService.goBack();
    else this.redirectTo(DEFAULT_VALUE);
  }

  /** Every tab except the centre tab starts a new stack of pages. */
  private redirectTo(value: string): void {
    if (value === this.center()?.value) void this.router.navigateByUrl(value);
    else void this.navController.navigateRoot(value, { queryParams: { bottomNavigation: true }, animated: true });
  }
}

/** Returns the first segment of the URL, without the query. For "/?…" it returns the query. */
const firstSegment = (url: string): string => (url.split('/')[1] ?? '').replace(/(?<=.)\?.*/, '');
