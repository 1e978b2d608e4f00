/*
 * Leads the customer through two forms, first the mobile number and then the SMS code, with
 * `otpSolicitado` selecting the visible one. A confirmed number is stored in `clienteValidacao`
 * and sent to the facade, whose answers come back through streams: one opens the code form, the
 * other sets the expiry time. `pediuCodigo` links these answers to a request of this page. The
 * type of validation, read once from the route, decides where the customer starts, whether a CPF
 * is asked for and which call checks the code.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { filter } from 'rxjs';
import { InserirCelularComponent } from '@app/account/pages/validar-numero-celular/inserir-celular.component';
import {
  type ClienteValidacao,
  ValidarCelularComponent,
} from '@app/account/shared-forms/codigo/validar-celular.component';
import { injectEntrando } from '@app/account/shared-forms/entrando';
import { toDate } from '@app/core/api/dates';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { TipoValidacaoCelular } from '@app/core/models/tabelas/tipo-validacao-celular';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { whileInFront } from '@app/core/navigation/in-front';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

const { LOGIN, COMPLETARCADASTRO, NUMEROCOMEDICAO, NUMEROSEMEDICAO } = TipoValidacaoCelular;

/**
 * The keys are the values of the `tipo-validacao` route parameter. A value without an entry, or a
 * missing parameter, leads to `NUMEROCOMEDICAO`.
 */
const TIPOS: Record<string, TipoValidacaoCelular> = {
  login: LOGIN,
  'completar-cadastro': COMPLETARCADASTRO,
  'minha-conta': NUMEROSEMEDICAO,
};

const VALIDADO = 'Número de celular validado! O seu número de celular foi validado com sucesso.';
/** The texts of the dialog that opens after the validation, as "title!text". */
const SUCESSOS: Partial<Record<TipoValidacaoCelular, string>> = {
  [NUMEROCOMEDICAO]: VALIDADO,
  [NUMEROSEMEDICAO]: VALIDADO,
  [COMPLETARCADASTRO]:
    'Número de celular cadastrado e validado! O seu número de celular foi cadastrado e validado com sucesso.',
};

/** Validates a mobile number with a code sent by SMS, or logs the customer in with such a code. */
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
  private readonly router = inject(Router);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly goBackService = inject(GoBackService);
  private readonly route = inject(ActivatedRoute);

  /**
   * Taken from the snapshot, so the type stays the same for the life of the component. The fields
   * below depend on it and must be declared after it.
   */
  protected readonly tipoValidacao = TIPOS[this.route.snapshot.params['tipo-validacao']] ?? NUMEROCOMEDICAO;
  protected readonly isLogin = this.tipoValidacao === LOGIN;
  protected readonly loading = injectEntrando();
  /**
   * With `NUMEROSEMEDICAO` the page starts at the code form and never shows the number form, so
   * the customer can't edit the number.
   */
  protected readonly otpSolicitado = signal(this.tipoValidacao === NUMEROSEMEDICAO);
  /**
   * Shared by both forms, so that the number is still filled in when the customer goes back from
   * the code form. Null until a record has arrived or a number has been confirmed.
   */
  protected readonly clienteValidacao = signal<ClienteValidacao | null>(null);
  private readonly expiracao = signal<string | null | undefined>(null);
  protected readonly dataExpiracao = computed(() => toDate(this.expiracao()));

  /** True if this page has requested an SMS code, and the customer hasn't gone back since to change the number. */
  private pediuCodigo = false;

  constructor() {
    const isLogged = Boolean(inject(ClienteTokenService).getToken());
    // Only a login can start without a token. The `return` skips the subscriptions below, so that
    // the page doesn't react to the facade while the router moves on to the login.
    if (!this.isLogin && !isLogged) {
      void this.router.navigate(['/login'], { queryParams: { redirectTo: this.router.url } });
      return;
    }

    if (isLogged) {
      this.clienteFacade.cliente$.pipe(filter(Boolean), takeUntilDestroyed()).subscribe(({ telefone_celular }) => {
        // If the number can't be edited, it follows each new record. For the other types only the
        // first record is taken, and none after the customer has confirmed a number.
        const podeDigitar = this.tipoValidacao !== NUMEROSEMEDICAO;
        if (podeDigitar && this.clienteValidacao()) return; // keep the number that the customer has typed
        this.clienteValidacao.set({ telefone_celular: telefone_celular ?? '', documento: '' });
      });
    }
    // The facade also serves other pages, so a code may have been sent without a request from
    // here. Such an event must not take the customer away from the number form.
    this.clienteFacade.codigoEnviado$.pipe(whileInFront(), takeUntilDestroyed()).subscribe(() => {
      if (this.pediuCodigo) this.otpSolicitado.set(true);
    });
    this.clienteFacade.solicitacaoSMSEfetuada$
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe(({ telefone_celular_validado, expire_at }) => {
        // If the number is already validated, its old SMS code is used up. Show an expiry time only for a code that
        // this page has requested.
        if (this.pediuCodigo || !telefone_celular_validado) this.expiracao.set(expire_at);
      });
  }

  protected onConfirmInserirCelular(cliente: ClienteValidacao): void {
    // Ignore a second press, unless the customer has changed the number.
    if (this.loading() && cliente.telefone_celular === this.clienteValidacao()?.telefone_celular) return;
    // Must come before `pedirCodigo`, which reads the number and the CPF from this signal.
    this.clienteValidacao.set(cliente);
    this.pedirCodigo();
  }

  protected onConfirmValidarCelular(codigo: string): void {
    if (this.loading()) return;
    const { telefone_celular = '', documento } = this.clienteValidacao() ?? {};
    // The login needs the CPF next to the number and the code, because no customer is known yet
    // from a token.
    if (this.isLogin && documento) {
      this.clienteFacade.validarPin(telefone_celular, documento, codigo);
      return;
    }
    // Read from the current URL at the time of the press. `get` returns null if the parameter is
    // missing, and this is turned into undefined, as for an omitted argument.
    const redirectTo = this.router.parseUrl(this.router.url).queryParamMap.get('redirectTo') ?? undefined;
    this.clienteFacade.validarOTP(codigo, SUCESSOS[this.tipoValidacao], redirectTo);
  }

  protected reenviarSms(): void {
    // Uses the stored number again, so the new code goes to the number that the customer confirmed
    // or that came with the record.
    if (!this.loading()) this.pedirCodigo();
  }

  protected onGoBack(): void {
    // Returns to the number form only if this type has one. Otherwise, and from the number form
    // itself, the customer leaves the page.
    if (this.otpSolicitado() && this.tipoValidacao !== NUMEROSEMEDICAO) {
      // Without this reset, an answer that arrives late would open the code form again while the
      // customer is changing the number.
      this.pediuCodigo = false;
      this.otpSolicitado.set(false);
    } else {
      this.goBackService.goBack();
    }
  }

  private pedirCodigo(): void {
    const { telefone_celular = '', documento = '' } = this.clienteValidacao() ?? {};
    // Set before the call, so that the subscriptions in the constructor accept the answer even if
    // it comes at once.
    this.pediuCodigo = true;
    if (this.isLogin) this.clienteFacade.solicitaEnvioSMSLogin(telefone_celular, documento);
    else this.clienteFacade.solicitarEnvioSMS(telefone_celular, true);
  }
}
