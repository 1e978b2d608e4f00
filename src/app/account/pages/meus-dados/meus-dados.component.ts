/*
 * Edits the personal data, the company data or both on one page, depending on `tipoDeEdicao`. The
 * template creates the matching forms, `forms` collects those that exist, and they are filled from
 * `cliente` after the first render. Pressing "Salvar" submits them, asks for the password in a
 * modal and emits the merged values. The parent does the saving and reports it back through
 * `salvando`, which disables the button and is passed on to the forms.
 */
import {
  afterNextRender,
  booleanAttribute,
  Component,
  computed,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { ConfirmarSenhaComponent } from '@app/account/pages/meus-dados/confirmar-senha.component';
import { FormPessoaFisicaComponent } from '@app/account/shared-forms/pessoa/form-pessoa-fisica.component';
import { FormPessoaJuridicaComponent } from '@app/account/shared-forms/pessoa/form-pessoa-juridica.component';
import { FormPessoaModule } from '@app/account/shared-forms/pessoa/form-pessoa.module';
import { TipoDeEdicao } from '@app/account/shared-forms/pessoa/tipo-de-edicao';
import { type Cliente, type EditClienteRequest } from '@app/core/models/cliente';
import { ModalService } from '@app/core/overlays/modal.service';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * The `Record` type makes the compiler demand a title for each new member of the enum.
 */
const TITLES: Record<TipoDeEdicao, string> = {
  [TipoDeEdicao.PessoaFisica]: 'Meus Dados',
  [TipoDeEdicao.PessoaJuridica]: 'Dados Comerciais',
  [TipoDeEdicao.Ambos]: 'Completar Cadastro',
};

@Component({
  selector: 'qor-meus-dados',
  imports: [ButtonsModule, FormPessoaModule, SalvandoDirective, ScreenTitleModule],
  template: `
    <qor-screen-title #bar leftIcon="icon-arrow_back" leftIconColor="secondary" [title]="title()" />
    <form autocomplete="off" (submit)="$event.preventDefault()">
      <qor-wide-title [bar]="bar" />
      @if (tipoDeEdicao() !== TipoDeEdicao.PessoaFisica) {
        @if (isAmbos()) {
          <h2>Dados Comerciais</h2>
        }
        <qor-form-pessoa-juridica isEdit [qorSalvando]="salvando()" />
      }
      @if (tipoDeEdicao() !== TipoDeEdicao.PessoaJuridica) {
        @if (isAmbos()) {
          <h2>Dados Pessoais</h2>
        }
        <qor-form-pessoa-fisica isEdit [exibeSexo]="exibeSexo()" [qorSalvando]="salvando()" />
      }
      <qor-button [disabled]="salvando()" (btnClick)="handleSave()">Salvar</qor-button>
    </form>
  `,
  styles: `
    form {
      display: flex;
      max-width: 40rem;
      flex-direction: column;
      margin: 0 auto;
      padding: 1.5rem 0.938rem;
      gap: 1.5rem;
    }

    h2 {
      color: var(--qor-color-first-default-main);
      font-size: 1.125rem;
      font-weight: 700;
    }
  `,
})
export class MeusDadosComponent {
  private readonly modalService = inject(ModalService);

  /**
   * Copied into the forms once. A later value doesn't refill them, so it can't overwrite what the
   * customer is typing.
   */
  readonly cliente = input.required<Cliente>();
  readonly exibeSexo = input(false, { transform: booleanAttribute });
  readonly tipoDeEdicao = input<TipoDeEdicao>(TipoDeEdicao.PessoaFisica);
  readonly salvando = input(false, { transform: booleanAttribute });

  readonly saveMeusDados = output<EditClienteRequest>();

  /**
   * A template reaches only members of its class, so the enum is repeated here.
   */
  protected readonly TipoDeEdicao = TipoDeEdicao;
  protected readonly title = computed(() => TITLES[this.tipoDeEdicao()]);
  protected readonly isAmbos = computed(() => this.tipoDeEdicao() === TipoDeEdicao.Ambos);
  /**
   * Undefined while the template leaves this form out, that is, for `PessoaJuridica`. The field
   * below is undefined for `PessoaFisica`.
   */
  private readonly pessoaFisica = viewChild(FormPessoaFisicaComponent);
  private readonly pessoaJuridica = viewChild(FormPessoaJuridicaComponent);
  private readonly forms = computed(() => [this.pessoaFisica(), this.pessoaJuridica()].filter((form) => !!form));

  constructor() {
    // In the constructor the forms don't exist yet and reading the required input `cliente` would
    // throw, so the filling waits for the first render.
    afterNextRender(() => {
      for (const form of this.forms()) form.setValue(this.cliente());
    });
  }

  protected handleSave(): void {
    // Submits all forms before checking any, so that with two forms an error in the first doesn't
    // keep the second from being submitted.
    for (const form of this.forms()) form.submit();
    if (!this.forms().every(({ formGroup }) => formGroup.valid)) return;

    // If no modal instance comes back, the optional chaining ends the save here and nothing is
    // emitted.
    const pergunta = this.modalService.openModal(ConfirmarSenhaComponent, { bottom: true })?.instance;
    const resposta = pergunta?.save.subscribe(({ password }) => {
      // Takes only the first answer, so a second press of "Confirmar" while the modal closes
      // doesn't save twice. `resposta` is already assigned here, because the answer comes from a
      // later click.
      resposta?.unsubscribe();
      // Spreading a form that isn't there adds nothing. On equal keys the company form wins over
      // the personal one, and `password` over both. Unlike `getRawValue()`, `value` leaves out
      // disabled controls.
      this.saveMeusDados.emit({
        ...this.pessoaFisica()?.formGroup.value,
        ...this.pessoaJuridica()?.formGroup.value,
        password,
      });
      void this.modalService.clearModal();
    });
  }
}
