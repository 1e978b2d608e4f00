import { Location } from '@angular/common';
import { Component, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { map } from 'rxjs';
import { LoginComponent } from '@app/account/pages/login/login.component';
import { injectEntrando } from '@app/account/shared-forms/entrando';
import { ValidarCepContainerService } from '@app/cart-delivery/validar-cep/validar-cep.container.service';
import { GoBackService } from '@app/core/device/go-back.service';
import { GoOnService } from '@app/core/device/go-on.service';
import { BiometricsService } from '@app/core/native/biometrics.service';
import { type LoginEvent } from '@app/core/shared/login.event';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { isEntrada } from '@app/state/catalogue-customer/cliente/is-entrada';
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
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly cliente = toSignal(this.clienteFacade.cliente$);
  private readonly goOnService = inject(GoOnService);
  private readonly goBackService = inject(GoBackService);
  private readonly validarCepService = inject(ValidarCepContainerService);
  private readonly biometricsService = inject(BiometricsService);
  private readonly view = viewChild.required(LoginComponent);

  /** Where the customer was going. */
  private readonly redirectTo = toSignal(
    inject(ActivatedRoute).queryParamMap.pipe(map((params) => params.get('redirectTo') ?? undefined)),
  );
  protected readonly loading = injectEntrando();
  protected readonly pinAtivo = toSignal(inject(ParametrosFacade).pinAtivo$);
  protected readonly credenciais = signal<{ username: string; password: string } | null>(null);

  ionViewWillEnter(): void {
    const { ahead } = this.goOnService;
    if (!this.cliente()) void this.loginComBiometria();
    // Whoever is in has nothing to do here. Terms or a number that came between lead on; with a page beyond them the
    // customer goes on in the same direction.
    else if (!ahead || isEntrada(ahead) || !this.goBackService.step) this.goOnService.goOn(this.redirectTo() || '/');
    else if (this.goBackService.step > 0) this.location.forward();
    else this.goBackService.goBack();
  }

  /** The page may be kept beneath others: what was typed is nobody else's business. */
  ionViewDidLeave(): void {
    this.credenciais.set(null);
    this.view().limpar();
  }

  protected handleLogin({ recaptcha: captchaToken, username: usuario, password }: LoginEvent): void {
    if (this.loading()) return; // the view learns of it only when drawn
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

  /** Fills the form in; the customer still sends it. */
  private async loginComBiometria(): Promise<void> {
    const credenciais = await this.biometricsService.login();
    if (credenciais) this.credenciais.set(credenciais);
  }
}
