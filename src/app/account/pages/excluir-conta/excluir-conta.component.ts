/*
 * Sends a request to delete the account, with the customer's remark, and reports the result.
 * submit() moves the page through two signals: enviando is true while the request runs, and
 * solicitacaoEnviada stays true after a success. Either one disables the button, so one visit to
 * the page leads to at most one accepted request. A refusal goes to RecusaService, and the
 * customer can try again.
 */
import { Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { finalize } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { injectInFront } from '@app/core/navigation/in-front';
import { MessageService } from '@app/core/overlays/message.service';
import { texto } from '@app/core/shared/forms/controls';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** Asks the store to delete the customer's account. The store does this some days later. */
@Component({
  selector: 'qor-excluir-conta',
  imports: [ButtonsModule, FieldModule, ReactiveFormsModule, ScreenTitleModule],
  template: `
    <div class="qor-page-content">
      <qor-screen-title #bar title="Excluir Conta" leftIcon="icon-arrow_back" leftIconColor="secondary" />
      <div class="column">
        <qor-wide-title [bar]="bar" />
        <p>Use o formulário abaixo e nos dê mais detalhes referente ao motivo da solicitação de exclusão.</p>
        <qor-field label="OBSERVAÇÃO"><textarea rows="4" [formControl]="observacao"></textarea></qor-field>
        @if (solicitacaoEnviada()) {
          <p role="status">
            Solicitação enviada!<br />A exclusão não é imediata. Aguarde o prazo de 10 dias úteis para confirmação de
            exclusão da conta.
          </p>
        }
        <qor-button [disabled]="solicitacaoEnviada() || enviando()" (btnClick)="submit()"
          >Enviar Solicitação</qor-button
        >
      </div>
    </div>
  `,
  styles: `
    .qor-page-content {
      display: flex;
      height: 100%;
      flex-direction: column;
      overflow-y: auto;
      background: var(--qor-color-app-background-main);
    }

    .column {
      display: flex;
      width: 100%;
      max-width: 40rem;
      flex: 1;
      flex-direction: column;
      margin: 0 auto;
      padding: 1.5rem 0.938rem;
      gap: 1.5rem;
    }

    p {
      text-align: center;
    }

    /* On narrow screens the button is at the bottom, within reach of the thumb. */
    @media (max-width: 1024px) {
      qor-button {
        margin-top: auto;
      }
    }
  `,
})
export class ExcluirContaComponent {
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly recusaService = inject(RecusaService);
  private readonly messageService = inject(MessageService);
  /**
   * Tells submit() whether the customer still sees this page when the answer arrives.
   */
  private readonly isInFront = injectInFront();

  protected readonly observacao = texto();
  /**
   * Nothing sets this back to false, so the confirmation stays visible and the button stays
   * disabled for as long as this component lives.
   */
  protected readonly solicitacaoEnviada = signal(false);
  protected readonly enviando = signal(false);

  protected submit(): void {
    if (this.enviando()) return; // ignore a second press that comes before the button is disabled
    // Set before the request starts, because the guard above depends on it. finalize() clears it
    // on success and on failure; after a failure the button works again.
    this.enviando.set(true);
    this.clienteFacade
      .solicitarExclusao(this.observacao.value)
      .pipe(finalize(() => this.enviando.set(false)))
      .subscribe({
        next: () => {
          // The remark is cleared only after a success. After a refusal the text is still there
          // for another try.
          this.observacao.reset();
          this.solicitacaoEnviada.set(true);
          // The confirmation in the template is of no use if the customer has moved to another
          // page meanwhile, so a message is shown there instead.
          if (!this.isInFront()) this.messageService.openSuccessMessage('Solicitação enviada!', 1.5);
        },
        error: (falha: ApiError) => this.recusaService.mostrar(falha),
      });
  }
}
