import { Location } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { filter, first } from 'rxjs';
import { InserirCelularComponent } from '@app/account/pages/validar-numero-celular/inserir-celular.component';
import {
  type ClienteValidacao,
  ValidarCelularComponent,
} from '@app/account/shared-forms/codigo/validar-celular.component';
import { injectEntrando } from '@app/account/shared-forms/entrando';
import { toDate } from '@app/core/api/dates';
import { GoBackService } from '@app/core/device/go-back.service';
import { whileInFront } from '@app/core/device/while-in-front';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type Cliente } from '@app/core/models/cliente';
import { TipoValidacaoCelular } from '@app/core/models/tabelas/tipo-validacao-celular';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

const { LOGIN, COMPLETARCADASTRO, NUMEROCOMEDICAO, NUMEROSEMEDICAO } = TipoValidacaoCelular;

const TIPOS: Record<string, TipoValidacaoCelular> = {
  login: LOGIN,
  'completar-cadastro': COMPLETARCADASTRO,
  'minha-conta': NUMEROSEMEDICAO,
};

const VALIDADO = 'Número de celular validado! O seu número de celular foi validado com sucesso.';
/** The "!" parts the title of the dialog from its text. */
const SUCESSOS: Partial<Record<TipoValidacaoCelular, string>> = {
  [NUMEROCOMEDICAO]: VALIDADO,
  [NUMEROSEMEDICAO]: VALIDADO,
  [COMPLETARCADASTRO]:
    'Número de celular cadastrado e validado! O seu número de celular foi cadastrado e validado com sucesso.',
};

/** Confirms a mobile number with a code, or logs a customer in with it. */
@Component({
  selector: 'qor-validar-numero-celular-container',
  imports: [InserirCelularComponent, ValidarCelularComponent],
  template: `
    @if (otpSolicitado()) {
      <qor-validar-celular
        class="qor-page-content"
        [clienteValidacao]="clienteValidacao()"
        [tipoValidacao]="tipoValidacao"
        [tempoMaximo]="dataExpiracao()"
        [loading]="loading()"
        (confirm)="onConfirmValidarCelular($event)"
        (reenviar)="reenviarSms()"
        (goBack)="onGoBack()"
      />
    } @else {
      <qor-inserir-celular
        class="qor-page-content"
        [clienteValidacao]="clienteValidacao()"
        [tipoValidacao]="tipoValidacao"
        [loading]="loading()"
        [disableDocumento]="!isLogin"
        (confirm)="onConfirmInserirCelular($event)"
        (goBack)="onGoBack()"
      />
    }
  `,
})
export class ValidarNumeroCelularContainerComponent {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly goBackService = inject(GoBackService);
  private readonly route = inject(ActivatedRoute);

  protected readonly tipoValidacao = TIPOS[this.route.snapshot.params['tipo-validacao']] ?? NUMEROCOMEDICAO;
  protected readonly isLogin = this.tipoValidacao === LOGIN;
  protected readonly loading = injectEntrando();
  protected readonly otpSolicitado = signal(this.tipoValidacao === NUMEROSEMEDICAO);
  protected readonly clienteValidacao = signal<ClienteValidacao | null>(null);
  private readonly expiracao = signal<string | null | undefined>(null);
  protected readonly dataExpiracao = computed(() => toDate(this.expiracao()));

  /** A code was asked for here. */
  private pedido = false;

  constructor() {
    const isLogged = Boolean(inject(ClienteTokenService).getToken());
    if (!this.isLogin && !isLogged) {
      void this.router.navigate(['/login'], { queryParams: { redirectTo: this.router.url } });
      return;
    }

    // After a reload the customer's record comes later than the page.
    if (isLogged) {
      const cliente$ = this.clienteFacade.cliente$.pipe(filter(Boolean), first());
      const usarNumero = ({ telefone_celular }: Cliente) =>
        this.clienteValidacao.set({ telefone_celular: telefone_celular ?? '', documento: '' });
      cliente$.pipe(takeUntilDestroyed()).subscribe((cliente) => {
        if (!this.clienteValidacao()) usarNumero(cliente);
      });
      cliente$.pipe(whileInFront(), takeUntilDestroyed()).subscribe((cliente) => {
        if (!this.deveEnviar()) return;
        usarNumero(cliente);
        this.enviarSms();
      });
    }
    this.clienteFacade.codigoEnviado$.pipe(whileInFront(), takeUntilDestroyed()).subscribe(() => {
      if (this.pedido) this.otpSolicitado.set(true);
    });
    // A code that was asked for has a time of its own, also where the number counts as validated.
    this.clienteFacade.solicitacaoSMSEfetuada$
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe(({ telefone_celular_validado, expire_at }) => {
        if (this.pedido || !telefone_celular_validado) this.expiracao.set(expire_at);
      });
  }

  protected onConfirmInserirCelular(cliente: ClienteValidacao): void {
    // A second press comes before the view is drawn anew; another number is another wish.
    if (this.loading() && cliente.telefone_celular === this.clienteValidacao()?.telefone_celular) return;
    this.clienteValidacao.set(cliente);
    this.pedirCodigo();
  }

  protected onConfirmValidarCelular(codigo: string): void {
    if (this.loading()) return;
    const { telefone_celular = '', documento } = this.clienteValidacao() ?? {};
    if (this.isLogin && documento) {
      this.clienteFacade.validarPin(telefone_celular, documento, codigo);
      return;
    }
    const redirectTo = this.router.parseUrl(this.router.url).queryParamMap.get('redirectTo') ?? undefined;
    this.clienteFacade.validarOTP(codigo, SUCESSOS[this.tipoValidacao], redirectTo);
  }

  protected reenviarSms(): void {
    if (!this.loading()) this.pedirCodigo();
  }

  protected onGoBack(): void {
    if (this.otpSolicitado() && this.tipoValidacao !== NUMEROSEMEDICAO) {
      this.pedido = false;
      this.otpSolicitado.set(false);
    } else {
      this.goBackService.goBack();
    }
  }

  private pedirCodigo(): void {
    const { telefone_celular = '', documento } = this.clienteValidacao() ?? {};
    if (!this.isLogin) {
      this.enviarSms();
    } else if (documento) {
      this.pedido = true;
      this.clienteFacade.solicitaEnvioSMSLogin(telefone_celular, documento);
    }
  }

  /** The app itself led here for a code. It does so once: a link, a reload or the way back sends nothing. */
  private deveEnviar(): boolean {
    const { enviarSms = false, ...state } = { ...(this.location.getState() as { enviarSms?: boolean } | null) };
    if (enviarSms) this.location.replaceState(this.location.path(), '', state);
    return enviarSms;
  }

  private enviarSms(): void {
    const numero = this.clienteValidacao()?.telefone_celular.replace(/\D/g, '') ?? '';
    this.pedido = true;
    this.clienteFacade.solicitarEnvioSMS(numero, true);
  }
}
