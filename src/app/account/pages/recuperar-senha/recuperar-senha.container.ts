import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import {
  catchError,
  delayWhen,
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  finalize,
  map,
  type Observable,
  Subject,
  switchMap,
  tap,
  timer,
} from 'rxjs';
import { ForgotPasswordComponent } from '@app/account/pages/recuperar-senha/forgot-password.component';
import { type NovaSenha } from '@app/account/shared-forms/nova-senha/form-nova-senha.component';
import { GoOnService } from '@app/core/device/go-on.service';
import { injectInFront } from '@app/core/device/in-front';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type ClienteChaveAcesso, type RecuperarSenhaRequest } from '@app/core/models/cliente';
import { MessageService } from '@app/core/overlays/message.service';
import { EscritaUnica } from '@app/state/base/escrita-unica';
import { mapLeitura } from '@app/state/base/map-leitura';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** The good news can be read before the login that follows it. */
const TEMPO_ATE_O_LOGIN = 1800;

/** A link, a new password, and in again. */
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
  private readonly goOnService = inject(GoOnService);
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
  /** The link serves once. */
  private readonly redefinicao = new EscritaUnica();
  /** Whom the link belongs to. */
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

    // One login for each new password, though its button is pressed twice. Whoever has left the page hears of it too.
    this.novaSenha$.pipe(exhaustMap((escolhida) => this.redefinirSenha(escolhida))).subscribe();
  }

  protected recuperarSenha(request: RecuperarSenhaRequest): void {
    if (this.enviando()) return;
    this.recuperarSenhaRequest.set(request);
    this.enviando.set(true);
    this.clienteFacade.recuperarSenha(request).subscribe({
      next: () => {
        this.enviando.set(false);
        this.linkExpirado.set(false);
        this.step.set(2);
      },
      error: (recusa: ApiError) => {
        this.enviando.set(false);
        this.recusaService.mostrar(recusa);
      },
    });
  }

  /** A captcha's token serves once: with it the customer has to be identified anew. */
  protected resendMail(): void {
    const request = this.recuperarSenhaRequest();
    if (request && !this.showCaptcha) this.recuperarSenha(request);
    else this.step.set(1);
  }

  protected goBackStep(): void {
    if (this.step() === 2) this.step.set(1);
    else this.goLogin();
  }

  /** The way back from there must not lead here, and there again. */
  protected goLogin(): void {
    this.goOnService.goOn('/login');
  }

  /** Whoever has asked for another link meanwhile waits for that one. */
  private verificaChaveAcesso(chave: string): Observable<void> {
    return this.clienteFacade.verificaChaveAcesso(chave).pipe(
      mapLeitura({
        next: ({ cliente }) => {
          if (this.recuperarSenhaRequest()) return;
          if (cliente) this.cliente = cliente;
          this.linkExpirado.set(!cliente);
          this.step.set(cliente ? 3 : 2);
        },
        error: (recusa) => this.recusaService.mostrar(recusa),
      }),
    );
  }

  private redefinirSenha({ password_new, password_confirm, recaptcha }: NovaSenha) {
    const { id = 0, email = '', chave_acesso = '' } = this.cliente ?? {};
    const request = { captchaToken: recaptcha, id, password: password_new, password_new, password_confirm };
    const feita$ = this.clienteFacade
      .conferirSenha(this.filial()?.id ?? 0, { captchaToken: '', usuario: email, password: password_new })
      .pipe(map(() => ({ cliente: { captchaToken: '' }, message: 'Senha alterada com sucesso!' })));
    const inicio = Date.now();
    this.enviando.set(true);
    return this.redefinicao.enviar(this.clienteFacade.redefinirSenha(request, chave_acesso), feita$).pipe(
      catchError((recusa: ApiError) => {
        this.recusaService.mostrar(recusa);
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
      delayWhen(() => timer(Math.max(inicio + TEMPO_ATE_O_LOGIN - Date.now(), 0))),
      filter(() => this.isInFront()),
      tap((captchaToken) => this.clienteFacade.login({ captchaToken, usuario: email, password: password_new })),
    );
  }
}
