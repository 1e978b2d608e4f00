import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, finalize, type Observable, switchMap } from 'rxjs';
import { AlterarSenhaComponent } from '@app/account/pages/alterar-senha/alterar-senha.component';
import { type NovaSenha } from '@app/account/shared-forms/nova-senha/form-nova-senha.component';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { RouterTransition } from '@app/core/models/tabelas/router-transition';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectInFront } from '@app/core/navigation/in-front';
import { MessageService } from '@app/core/overlays/message.service';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Component({
  selector: 'qor-alterar-senha-container',
  imports: [AlterarSenhaComponent],
  template: `
    <qor-alterar-senha
      class="qor-page-content"
      [step]="step()"
      [senhaAtualInvalida]="senhaAtualInvalida()"
      [disableBtnNext]="loading()"
      (goBack)="goBack()"
      (goBackStep)="goBack()"
      (confirmSenhaAtual)="validarSenhaAtual($event)"
      (confirmSenhaNova)="alterarSenha($event)"
    />
  `,
  host: { 'router-transition-type': RouterTransition.BackInUp },
})
export class AlterarSenhaContainerComponent {
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly recusaService = inject(RecusaService);
  private readonly goBackService = inject(GoBackService);
  private readonly messageService = inject(MessageService);
  private readonly isInFront = injectInFront();
  private readonly filial = toSignal(inject(FilialFacade).filial$);
  private readonly cliente = toSignal(this.clienteFacade.cliente$);

  protected readonly step = signal(1);
  protected readonly senhaAtualInvalida = signal(false);
  protected readonly loading = signal(false);
  private senhaAtual = '';

  protected validarSenhaAtual({ password, recaptcha }: { password: string; recaptcha: string }): void {
    this.senhaAtual = password;
    const validar$ = this.clienteFacade.clienteConhecido$.pipe(
      switchMap(({ email }) =>
        this.clienteFacade.validarSenha(this.filial()?.id ?? 0, {
          captchaToken: recaptcha,
          usuario: email ?? '',
          password,
        }),
      ),
    );
    this.pedir(validar$).subscribe({
      next: () => {
        this.senhaAtualInvalida.set(false);
        this.step.set(2);
      },
      error: (falha: ApiError) => {
        // Mark the password as wrong only if the store has refused it, not after a lost connection.
        this.senhaAtualInvalida.set(!isIncerta(falha));
        this.recusaService.mostrar(falha);
      },
    });
  }

  /**
   * Sends the new password to the store. If the store's answer is lost, a login with the new password shows whether the
   * store has saved it. Only this login needs the captcha token.
   */
  protected alterarSenha({ password_new, password_confirm, recaptcha }: NovaSenha): void {
    const credenciais = { captchaToken: recaptcha, usuario: this.cliente()?.email ?? '', password: password_new };
    const alterar$ = this.clienteFacade
      .alterarSenha({ password: this.senhaAtual, password_new, password_confirm })
      .pipe(conferirEscrita<unknown>(this.clienteFacade.conferirSenha(this.filial()?.id ?? 0, credenciais)));
    this.pedir(alterar$).subscribe({
      next: () => {
        this.step.set(3);
        if (!this.isInFront()) this.messageService.openSuccessMessage('Senha alterada com sucesso!', 1.5);
      },
      error: (falha: ApiError) => this.recusaService.mostrar(falha),
    });
  }

  protected goBack(): void {
    if (this.step() === 2) this.step.set(1);
    // This page closes a second after its success message appears. A press on "Fechar" just then must not go back
    // twice.
    else if (this.isInFront() && !this.goBackService.isLeading) this.goBackService.goBack();
  }

  private pedir<Reply>(pedido$: Observable<Reply>): Observable<Reply> {
    if (this.loading()) return EMPTY; // ignore a second press that comes before the button is disabled
    this.loading.set(true);
    return pedido$.pipe(finalize(() => this.loading.set(false)));
  }
}
