/*
 * Builds the rows of the menu and turns presses into outputs. The fixed entries and the outside
 * pages are merged into one list of `NavigationItem`, so the template can treat them alike. A
 * press on an outside page is handled here through `IframeService`; the other presses go to the
 * parent, wrapped with their kind, value and original DOM event.
 */
import {
  booleanAttribute,
  Component,
  computed,
  effect,
  type ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { format, isToday } from 'date-fns';
import { ScrollableService } from '@app/core/device/scrollable.service';
import { IsApp } from '@app/core/environment/tokens';
import { type Compra } from '@app/core/models/compra';
import { type InjecaoIframe } from '@app/core/models/injecao-iframe';
import { MenuItens, type NavigationItem } from '@app/core/models/tabelas/menu-itens';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { SharedModule } from '@app/core/shared/shared.module';
import { ThemeService } from '@app/core/theme/theme.service';
import { IframeService } from '@app/shell/iframe/iframe.service';
import { AvailableItemPipe } from '@app/shell/pages/menu/available-item.pipe';
import { MenuItemComponent } from '@app/shell/pages/menu/menu-item.component';
import { MenuComponent } from '@app/shell/pages/menu/menu.component';
import { NavigationBarItemEvent } from '@app/shell/pages/menu/navigation-bar-item.event';
import { PurchaseHistoryItemComponent } from '@app/shell/pages/menu/purchase-history-item.component';
import { BadgeModule } from '@app/ui-kit/badge/badge.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { ignoreDrags } from '@app/ui-kit/touch-carousel/ignore-drags';

/** The buttons for outside pages come after this many entries of `MenuItens`. */
const ROWS_BEFORE_IFRAMES = 11;
/**
 * Starts the key of each outside page, which keeps these keys apart from the fixed ones.
 * `menuItemClickAction` cuts it off again to get the id, so both places must use the same prefix.
 */
const IFRAME = 'iframe_';

@Component({
  selector: 'qor-main-menu',
  imports: [
    AvailableItemPipe,
    BadgeModule,
    ButtonsModule,
    MenuComponent,
    MenuItemComponent,
    PurchaseHistoryItemComponent,
    ScreenTitleModule,
    SharedModule,
  ],
  templateUrl: './main-menu.component.html',
  styleUrl: './main-menu.component.scss',
  host: { '[class.visitor]': '!logged()' },
})
export class MainMenuComponent {
  private readonly iframeService = inject(IframeService);
  protected readonly dragScroll = inject(ScrollableService);
  protected readonly isApp = inject(IsApp);
  /**
   * Undefined as long as the template shows no element with this reference.
   */
  private readonly strip = viewChild<ElementRef<HTMLElement>>('strip');

  readonly username = input<string | null>();
  readonly logged = input(false, { transform: booleanAttribute });
  /**
   * Starts with the theme of the service, and a parent can pass another one. The `inject` call
   * works here because field initialisers run in the injection context.
   */
  readonly theme = input(inject(ThemeService).theme);
  /** Null or undefined until the cashback balance is loaded. */
  readonly cashbackValue = input<number | null>();
  readonly showCashback = input(false, { transform: booleanAttribute });
  readonly notificationsCount = input(0);
  readonly lastUpdate = input<Date | null>();
  readonly compras = input<Compra[]>([]);
  readonly iframes = input<InjecaoIframe[]>([]);

  readonly menuItemClick = output<NavigationBarItemEvent<NavigationItem>>();
  readonly compraClick = output<NavigationBarItemEvent<Compra>>();
  readonly notificationsClick = output<NavigationBarItemEvent>();
  readonly loginClick = output<NavigationBarItemEvent>();
  readonly createAccountClick = output<NavigationBarItemEvent>();

  /**
   * With two outside pages, these take the indexes 11 and 12, and the fixed entry that was at 11
   * moves to 13. If there were fewer than 11 fixed entries, the outside pages would simply come
   * last.
   */
  protected readonly items = computed(() => [
    ...MenuItens.slice(0, ROWS_BEFORE_IFRAMES),
    ...this.iframes().map(rowOf),
    ...MenuItens.slice(ROWS_BEFORE_IFRAMES),
  ]);
  /**
   * Can be null or undefined for a customer who is logged in, until the parent passes a name.
   */
  protected readonly displayedUserName = computed(() => (this.logged() ? this.username() : 'Visitante'));
  protected readonly variables = computed(() => {
    const saldo = this.cashbackValue();
    // The loose comparison catches null and undefined but not 0, so an empty balance is still
    // shown as an amount.
    return {
      cashback_value: saldo == null ? '' : dinheiro(saldo),
      cashback_update_value: updateTimeStr(this.lastUpdate()),
    };
  });

  constructor() {
    // The strip may appear after the first render or be created anew. The effect reads the query's
    // signal, so it runs again and prepares the new element too.
    effect(() => {
      const strip = this.strip()?.nativeElement;
      if (strip) ignoreDrags(strip);
    });
  }

  /**
   * For an outside page the row holds all that is needed: `value` is its URL, and the key
   * "iframe_71" yields the id 71. Such a row never reaches the `menuItemClick` output, so a parent
   * can treat each emitted value as an entry of `MenuItens`.
   */
  protected menuItemClickAction(item: NavigationItem, event: Event): void {
    if (item.isIframe) {
      void this.iframeService.open(item.value, {
        isLoginRequired: Boolean(item.isLoginRequired),
        iframeId: Number.parseInt(item.key.slice(IFRAME.length), 10),
      });
    } else {
      // The original event travels along, so a parent can still reach the DOM event behind the
      // press.
      this.menuItemClick.emit(new NavigationBarItemEvent('menuItem', item, event));
    }
  }

  protected abrirCompra(compra: Compra, event: Event): void {
    this.compraClick.emit(new NavigationBarItemEvent('compra', compra, event));
  }

  /**
   * This press concerns no particular entry, so the value is undefined, as with the login and the
   * new account.
   */
  protected abrirNotificacoes(event: Event): void {
    this.notificationsClick.emit(new NavigationBarItemEvent('notification', undefined, event));
  }

  protected entrar(event: Event): void {
    this.loginClick.emit(new NavigationBarItemEvent('login', undefined, event));
  }

  protected criarConta(event: Event): void {
    this.createAccountClick.emit(new NavigationBarItemEvent('createAccount', undefined, event));
  }
}

/**
 * Exactly one of `icon` and `image` is filled: a missing or empty `icone_botao` selects the
 * standard icon. `isIframe` keeps the row visible to visitors in `AvailableItemPipe`, even if the
 * page needs a login; that need is passed on only when the row is pressed.
 */
const rowOf = ({ id, url, descricao_botao, icone_botao, necessita_login }: InjecaoIframe): NavigationItem => ({
  key: `${IFRAME}${id}`,
  icon: icone_botao ? '' : 'open_in_new',
  image: icone_botao ?? '',
  title: descricao_botao,
  value: url ?? '',
  isIframe: true,
  isLoginRequired: necessita_login,
});

/**
 * An update from today shows its time, such as "Atualizado às 14:05". An older one shows the date
 * without the time, and no update gives an empty text.
 */
const updateTimeStr = (lastUpdate: Date | null | undefined): string => {
  if (!lastUpdate) return '';
  return isToday(lastUpdate)
    ? `Atualizado às ${format(lastUpdate, 'HH:mm')}`
    : `Atualizado em ${format(lastUpdate, 'dd/MM/yyyy')}`;
};
