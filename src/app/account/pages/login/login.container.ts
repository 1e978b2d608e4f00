import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { LoginComponent } from '@app/account/pages/login/login.component';
import { ValidarCepContainerService } from '@app/cart-delivery/validar-cep/validar-cep.container.service';
import { BiometricsService } from '@app/core/native/biometrics.service';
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
      [loginError]="error()"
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
  private readonly validarCepService = inject(ValidarCepContainerService);

  /** Where the customer was going. */
  private readonly redirectTo = inject(ActivatedRoute).snapshot.queryParamMap.get('redirectTo') ?? undefined;
  protected readonly loading = toSignal(this.clienteFacade.loading$);
  protected readonly error = toSignal(this.clienteFacade.error$);
  protected readonly pinAtivo = toSignal(inject(ParametrosFacade).pinAtivo$);
  protected readonly credenciais = signal<{ username: string; password: string } | null>(null);

  constructor() {
    void this.loginComBiometria(inject(BiometricsService));
  }

  protected handleLogin({ recaptcha: captchaToken, username: usuario, password }: LoginEvent): void {
    this.clienteFacade.login({ captchaToken, usuario, password }, this.redirectTo, true);
  }

  protected validarCep(): void {
    this.validarCepService.validarCep();
  }

  protected redefinirSenha(): void {
    void this.router.navigateByUrl('/clientes/redefinirSenha');
  }

  protected loginNumeroCelular(): void {
    const { redirectTo } = this;
    void this.router.navigate(['/validar-telefone/login'], redirectTo ? { queryParams: { redirectTo } } : {});
  }

  /** Fills the form in; the customer still sends it. */
  private async loginComBiometria(biometrics: BiometricsService): Promise<void> {
    const credenciais = await biometrics.login();
    if (credenciais) this.credenciais.set(credenciais);
  }
}
