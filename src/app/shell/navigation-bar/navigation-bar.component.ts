import { Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationCancel, NavigationEnd, Router } from '@angular/router';
import { NavController } from '@ionic/angular';
import { GoBackService } from '@app/core/device/go-back.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { AuthService } from '@app/core/http/auth.service';
import { type NavigationItem } from '@app/core/models/tabelas/menu-itens';
import { NavigationBarItemComponent } from '@app/shell/navigation-bar/navigation-bar-item.component';

/** Marked where no tab belongs to the address. */
const DEFAULT_VALUE = 'menu';

/** Keeps the marked tab in step with the address. The centre one opens with a press, and closes with the next. */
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

    /* The bar's shape comes with the centre tab. */
    .plain::before {
      position: absolute;
      z-index: -1;
      background: var(--qor-component-navigation-bar-color-background, #fff);
      box-shadow: 0 -2px 1px rgb(0 0 0 / 10%);
      content: '';
      inset: 17px 0 0;
    }

    /* With home and shop side by side, short labels make room for long ones. */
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
  private readonly isApp = inject(ENVIRONMENT).isApp;

  readonly tabItens = input<NavigationItem[]>([]);
  readonly itensInCart = input(0);
  readonly type = input('type_1');
  /** Marks a tab as a press would, without navigating. */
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

  private value = '';
  /** Where the customer returns to when the centre tab closes. */
  private oldValue = '';

  constructor() {
    effect(() => {
      this.tabItens();
      untracked(() => {
        const segment = firstSegment(this.router.url);
        if (segment) this.handleRedirectRoute(segment);
      });
    });
    effect(() => {
      const item = this.itemActive();
      if (item) untracked(() => this.activate(item.value));
    });

    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (event instanceof NavigationEnd) {
        if (event.url === '/') this.value = '';
        this.handleRedirectRoute(firstSegment(event.url === '/' ? event.urlAfterRedirects : event.url));
      }
      if (event instanceof NavigationCancel) this.handleRedirectRoute(this.oldValue || DEFAULT_VALUE);
    });
  }

  protected handleItemClick({ key, value }: NavigationItem): void {
    if (key === 'logout') {
      this.authService.logout();
    } else if (this.isCenterOpen() && value === this.center()?.value) {
      this.closeCenter();
    } else {
      this.activate(value);
      this.redirectTo(value);
    }
  }

  private handleRedirectRoute(value: string): void {
    if (this.tabItens().some((item) => item.value === value)) this.activate(value);
    else if (!this.isCenterOpen()) this.activate(DEFAULT_VALUE);
  }

  private activate(value: string): void {
    if (this.value !== value) this.oldValue = this.value || value;
    this.value = value;
    this.marked.set(value);
  }

  private isCenterOpen(): boolean {
    const center = this.center();
    return center !== undefined && center.value === this.marked();
  }

  private closeCenter(): void {
    const cameFromTab = this.oldValue !== '' && this.oldValue !== this.value;
    if (!cameFromTab) this.oldValue = DEFAULT_VALUE;
    const target = this.oldValue;
    const isTab = this.tabItens().some(({ value }) => value === target);
    this.marked.set(isTab ? target : '');
    if (!isTab) return;

    const isAtCenter = this.router.url.slice(1).split('?')[0] === this.center()?.value;
    if (this.isApp && cameFromTab && isAtCenter) this.goBackService.goBack();
    else this.redirectTo(target);
  }

  /** All but the centre start a new stack of pages. */
  private redirectTo(value: string): void {
    if (value === this.center()?.value) void this.router.navigateByUrl(value);
    else void this.navController.navigateRoot(value, { queryParams: { bottomNavigation: true }, animated: true });
  }
}

/** Without its query, unless that is all there is. */
const firstSegment = (url: string): string => (url.split('/')[1] ?? '').replace(/(?<=.)\?.*/, '');
