/*
 * Connects the menu to the state of the app: facades are read as signals for the template, and
 * presses become navigation or a logout. The outside pages are requested at once, for visitors
 * too. Purchases, cashback and notifications are requested only when there is a customer, and
 * their answers come back through the signals, not through the calls.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter } from 'rxjs';
import { ValidarCepContainerService } from '@app/cart-delivery/validar-cep/validar-cep.container.service';
import { type Compra } from '@app/core/models/compra';
import { type NavigationItem } from '@app/core/models/tabelas/menu-itens';
import { TipoDispositivo } from '@app/core/models/tabelas/tipo-dispositivo';
import { whileInFront } from '@app/core/navigation/in-front';
import { ThemeService } from '@app/core/theme/theme.service';
import { MainMenuComponent } from '@app/shell/pages/menu/main-menu.component';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';
import { AuthService } from '@app/state/catalogue-customer/cliente/auth.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { IframeFacade } from '@app/state/catalogue-customer/injecao-iframe/iframe.facade';
import { NotificacaoFacade } from '@app/state/catalogue-customer/notificacao/notificacao.facade';

@Component({
  selector: 'qor-main-menu-container',
  imports: [MainMenuComponent],
  templateUrl: './main-menu.container.html',
  host: { 'router-transition-type': 'EaseOut' },
})
export class MainMenuContainerComponent {
  private readonly router = inject(Router);
  private readonly authService = inject(AuthService);
  private readonly validarCepContainerService = inject(ValidarCepContainerService);
  private readonly cashbackFacade = inject(CashbackFacade);
  private readonly compraFacade = inject(CompraFacade);
  private readonly notificacaoFacade = inject(NotificacaoFacade);
  private readonly iframeFacade = inject(IframeFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  /**
   * Field initialisers run from top to bottom, so this must stay below `clienteFacade` and above
   * `cliente`.
   */
  private readonly cliente$ = this.clienteFacade.cliente$;

  protected readonly theme = inject(ThemeService);
  protected readonly cliente = toSignal(this.cliente$);
  protected readonly logged = toSignal(this.clienteFacade.isLogged$, { initialValue: false });
  /**
   * Not for direct display: `saldoCashback` decides whether this value counts yet.
   */
  private readonly saldo = toSignal(this.cashbackFacade.saldoCashback$);
  /** Null until the cashback balance is loaded. */
  protected readonly ultimaAtualizacaoSaldo = toSignal(this.cashbackFacade.ultimaAtualizacaoSaldo$);
  /**
   * The time of the last update is the sign that the balance is loaded. Until then the value is
   * withheld, so the menu shows no amount instead of a starting value that could pass for the real
   * balance.
   */
  protected readonly saldoCashback = computed(() => (this.ultimaAtualizacaoSaldo() ? this.saldo() : null));
  /**
   * Used only once the balance is loaded; before that, `exibeCashback` ignores it.
   */
  private readonly temCashback = toSignal(this.cashbackFacade.exibeCashback$);
  /**
   * Whether the menu has a row for the cashback. Until the balance is loaded, the customer's record decides: a row that
   * appeared later would move the other rows just when the customer wants to press one.
   */
  protected readonly exibeCashback = computed(() =>
    this.ultimaAtualizacaoSaldo() ? this.temCashback() : this.cliente()?.informacoes_cashback !== undefined,
  );
  /**
   * Undefined until the facade first emits, as no initial value is given. The same holds for the
   * two signals below.
   */
  protected readonly compras = toSignal(this.compraFacade.comprasEmAberto$);
  protected readonly quantidadeNaoLidas = toSignal(this.notificacaoFacade.quantidadeNaoLidas$);
  protected readonly iframes = toSignal(this.iframeFacade.iframes$);

  constructor() {
    this.iframeFacade.getIframes(TipoDispositivo.APLICATIVO);
    // Each customer emitted while the menu is in front triggers all three requests, so an updated
    // record refreshes them as well. None of these calls may make `cliente$` emit again, or the
    // requests would repeat without end. `filter(Boolean)` holds them back for a visitor.
    this.cliente$.pipe(filter(Boolean), whileInFront(), takeUntilDestroyed()).subscribe(() => {
      this.compraFacade.getComprasEmAberto();
      this.cashbackFacade.getSaldoCashback();
      this.notificacaoFacade.getNotificacoes();
    });
  }

  protected goToRoute(url: string): void {
    void this.router.navigateByUrl(url);
  }

  /**
   * The path has no leading slash, but `navigateByUrl` resolves from the root anyway: purchase 15
   * opens "/minha-conta/detalhes-compra/15" from wherever the customer is.
   */
  protected compraClick({ id }: Compra): void {
    this.goToRoute(`minha-conta/detalhes-compra/${id}`);
  }

  /**
   * "logout" is an action and not a route, so it must be caught before the router gets the value.
   */
  protected menuItemClick({ value }: NavigationItem): void {
    if (value === 'logout') this.authService.logout();
    else this.goToRoute(value);
  }

  protected validarCep(): void {
    this.validarCepContainerService.validarCep();
  }
}
