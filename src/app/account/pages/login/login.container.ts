import { Component, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { map } from 'rxjs';
import { LoginComponent } from '@app/account/pages/login/login.component';
import { injectEntrando } from '@app/account/shared-forms/entrando';
import { ValidarCepContainerService } from '@app/cart-delivery/validar-cep/validar-cep.container.service';
import { BiometricsService } from '@app/core/native/biometrics.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { type LoginEvent } from '@app/core/shared/login.event';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

@Component({
  selector: 'qor-login-container',
  imports: [LoginComponent],
  template: `
    <qor-login
      class="qor-page-content"
      [loading]="loading()"
      [credenciais]="credenciais()"
      [loginAlternativo]="pinAtivo()"
      (login)="handleLogin($event)"
      (validarCepClick)="validarCep()"
      (redefinirSenhaClick)="redefinirSenha()"
      (loginNumeroCelular)="loginNumeroCelular()"
    />
  `,
})
export class LoginContainerComponent {
  private readonly router = inject(Router);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly cliente = toSignal(this.clienteFacade.cliente$);
  private readonly goBackService = inject(GoBackService);
  private readonly validarCepService = inject(ValidarCepContainerService);
  private readonly biometricsService = inject(BiometricsService);
  private readonly view = viewChild.required(LoginComponent);

  private readonly redirectTo = toSignal(
    inject(ActivatedRoute).queryParamMap.pipe(map((params) => params.get('redirectTo') ?? undefined)),
  );
  protected readonly loading = injectEntrando();
  protected readonly pinAtivo = toSignal(inject(ParametrosFacade).pinAtivo$);
  protected readonly credenciais = signal<{ username: string; password: string } | null>(null);

  ionViewWillEnter(): void {
    if (!this.cliente()) {
      void this.loginComBiometria();
      return;
    }
    // A logged-in customer must not see the login page. If "Voltar" has led to this page, go back one page more.
    // Otherwise go on to the next page.
    if (this.goBackService.isHistoryStep) this.goBackService.goBack();
    else this.goBackService.goOn(this.redirectTo() || '/');
  }

  /** Empties the form, because the login page stays alive beneath the next pages and must not keep a password. */
  ionViewDidLeave(): void {
    this.credenciais.set(null);
    this.view().limpar();
  }

  protected handleLogin({ recaptcha: captchaToken, username: usuario, password }: LoginEvent): void {
    if (this.loading()) return; // ignore a second press that comes before the button is disabled
    this.clienteFacade.login({ captchaToken, usuario, password }, this.redirectTo(), true);
  }

  protected validarCep(): void {
    this.validarCepService.validarCep();
  }

  protected redefinirSenha(): void {
    void this.router.navigateByUrl('/clientes/redefinirSenha');
  }

  protected loginNumeroCelular(): void {
    const redirectTo = this.redirectTo();
    void this.router.navigate(['/validar-telefone/login'], redirectTo ? { queryParams: { redirectTo } } : {});
  }

  /**
   * Fills in the form with the user name and password stored on the device. The customer still has to press the button.
   */
  private async loginComBiometria(): Promise<void> {
    const credenciais = await this.biometricsService.login();
    if (credenciais) this.credenciais.set(credenciais);
  }
}
