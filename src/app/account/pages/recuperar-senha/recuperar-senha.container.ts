import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import {
  catchError,
  delay,
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  finalize,
  identity,
  map,
  type Observable,
  Subject,
  switchMap,
  tap,
} from 'rxjs';
import { ForgotPasswordComponent } from '@app/account/pages/recuperar-senha/forgot-password.component';
import { type NovaSenha } from '@app/account/shared-forms/nova-senha/form-nova-senha.component';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError, type WsResponse } from '@app/core/models/api';
import { type ClienteChaveAcesso, type RecuperarSenhaRequest } from '@app/core/models/cliente';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectInFront } from '@app/core/navigation/in-front';
import { MessageService } from '@app/core/overlays/message.service';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { mapLeitura } from '@app/state/base/map-leitura';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** Milliseconds between the success message and the automatic login, so that the customer can read the message. */
const TEMPO_ATE_O_LOGIN = 1800;

/**
 * The recovery of a forgotten password. The page first sends a link to the customer. When the customer opens this link,
 * the page asks for a new password, and then logs the customer in.
 */
@Component({
  selector: 'qor-recuperar-senha-container',
  imports: [ForgotPasswordComponent],
  template: `
    <qor-forgot-password
      class="qor-page-content"
      [step]="step()"
      [contatoCliente]="recuperarSenhaRequest()?.contato ?? ''"
      [linkExpirado]="linkExpirado()"
      [disableBtnNext]="step() === 2 || enviando()"
      (identificar)="recuperarSenha($event)"
      (redefinir)="novaSenha$.next($event)"
      (goBackStep)="goBackStep()"
      (resendMail)="resendMail()"
      (goLogin)="goLogin()"
    />
  `,
})
export class RecuperarSenhaContainerComponent {
  private readonly goBackService = inject(GoBackService);
  private readonly isInFront = injectInFront();
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly recusaService = inject(RecusaService);
  private readonly messageService = inject(MessageService);
  private readonly showCaptcha = inject(ENVIRONMENT).showCaptcha;
  private readonly filial = toSignal(inject(FilialFacade).filial$);

  protected readonly step = signal(1);
  protected readonly linkExpirado = signal(false);
  protected readonly enviando = signal(false);
  protected readonly recuperarSenhaRequest = signal<RecuperarSenhaRequest | null>(null);
  protected readonly novaSenha$ = new Subject<NovaSenha>();
  /** The customer whose link has opened this page. */
  private cliente?: ClienteChaveAcesso;

  constructor() {
    inject(ActivatedRoute)
      .paramMap.pipe(
        map((params) => params.get('chave')),
        filter((chave) => chave !== null),
        distinctUntilChanged(),
        switchMap((chave) => this.verificaChaveAcesso(chave)),
        takeUntilDestroyed(),
      )
      .subscribe();

    // `exhaustMap` ignores a second press. `takeUntilDestroyed` is left out, so that the result is shown even after the
    // customer has left the page.
    this.novaSenha$.pipe(exhaustMap((escolhida) => this.redefinirSenha(escolhida))).subscribe();
  }

  protected recuperarSenha(request: RecuperarSenhaRequest): void {
    if (this.enviando()) return;
    this.recuperarSenhaRequest.set(request);
    this.enviando.set(true);
    this.clienteFacade
      .recuperarSenha(request)
      .pipe(finalize(() => this.enviando.set(false)))
      .subscribe({
        next: () => {
          this.linkExpirado.set(false);
          this.step.set(2);
        },
        error: (falha: ApiError) => this.recusaService.mostrar(falha),
      });
  }

  /**
   * Sends the link for a new password again. If the app uses a captcha, goes back to the first step instead, because
   * each request needs a newly solved captcha.
   */
  protected resendMail(): void {
    const request = this.recuperarSenhaRequest();
    if (request && !this.showCaptcha) this.recuperarSenha(request);
    else this.step.set(1);
  }

  protected goBackStep(): void {
    if (this.step() === 2) this.step.set(1);
    else this.goLogin();
  }

  /** `goOn` removes the current page from the history, so that "Voltar" doesn't lead back to it. */
  protected goLogin(): void {
    this.goBackService.goOn('/login');
  }

  /**
   * Checks the key of the link that has opened this page. Ignores the answer if the customer has already requested a
   * new link.
   */
  private verificaChaveAcesso(chave: string): Observable<void> {
    return this.clienteFacade.verificaChaveAcesso(chave).pipe(
      mapLeitura({
        next: ({ cliente }) => {
          if (this.recuperarSenhaRequest()) return;
          if (cliente) this.cliente = cliente;
          this.linkExpirado.set(!cliente);
          this.step.set(cliente ? 3 : 2);
        },
        error: (falha) => this.recusaService.mostrar(falha),
      }),
    );
  }

  private redefinirSenha({ password_new, password_confirm, recaptcha }: NovaSenha) {
    const { id = 0, email = '', chave_acesso = '' } = this.cliente ?? {};
    const request = { captchaToken: recaptcha, id, password: password_new, password_new, password_confirm };
    const redefinida$ = this.clienteFacade
      .conferirSenha(this.filial()?.id ?? 0, { captchaToken: '', usuario: email, password: password_new })
      .pipe(map(() => ({ cliente: { captchaToken: '' }, message: 'Senha alterada com sucesso!' })));
    this.enviando.set(true);
    return this.clienteFacade.redefinirSenha(request, chave_acesso).pipe(
      // If the answer is lost, check the new password. With a captcha that is impossible: its token is valid only once,
      // and has been sent with the new password.
      recaptcha ? identity : conferirEscrita<WsResponse & { cliente?: { captchaToken: string } }>(redefinida$),
      catchError((falha: ApiError) => {
        this.recusaService.mostrar(falha);
        return EMPTY;
      }),
      finalize(() => this.enviando.set(false)),
      tap(({ cliente, message = '' }) => {
        if (!cliente) {
          this.recusaService.mostrar({ status: 400, error: { error: message } });
          return;
        }
        this.step.set(4);
        this.messageService.openSuccessMessage(message, 1.5);
      }),
      map(({ cliente }) => cliente?.captchaToken),
      filter(Boolean),
      delay(TEMPO_ATE_O_LOGIN),
      filter(() => this.isInFront()),
      tap((captchaToken) => this.clienteFacade.login({ captchaToken, usuario: email, password: password_new })),
    );
  }
}
