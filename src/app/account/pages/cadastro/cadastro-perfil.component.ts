/*
 * Collects the profile data and emits it as one object when the parent calls save. The chosen
 * profile decides what is rendered, and with it whether the two form queries have a value. For an
 * account that already exists, an effect selects the profile, fills the forms from the customer's
 * record and locks them. Both paths end in save, which reads locked and open fields alike.
 */
import { booleanAttribute, Component, computed, effect, input, output, signal, viewChild } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { FormPessoaFisicaComponent } from '@app/account/shared-forms/pessoa/form-pessoa-fisica.component';
import { FormPessoaJuridicaComponent } from '@app/account/shared-forms/pessoa/form-pessoa-juridica.component';
import { type Cliente, type DadosComerciais, type DadosPessoais, type PreCadastro } from '@app/core/models/cliente';
import { TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { texto } from '@app/core/shared/forms/controls';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';

/**
 * The company fields are partial because they are left out for a person.
 */
export type Perfil = DadosPessoais & Partial<DadosComerciais> & Pick<PreCadastro, 'codigo_indicacao' | 'tipo_cliente'>;

/**
 * The second step of the sign-up: the data of a person or company, and the code of a friend who has invited the
 * customer.
 */
@Component({
  selector: 'qor-cadastro-perfil',
  imports: [
    FieldModule,
    FormPessoaFisicaComponent,
    FormPessoaJuridicaComponent,
    ReactiveFormsModule,
    SelectableCardModule,
  ],
  template: `
    <div class="tipos">
      @for (perfil of perfis; track perfil.tipo) {
        <qor-selectable-card
          disableAutoToggle
          changeTextColor
          [disabled]="fechado()"
          [checked]="perfilSelecionado() === perfil.tipo"
          (changed)="perfilSelecionado.set(perfil.tipo)"
        >
          <span title class="tipo"><i [class]="perfil.icon" aria-hidden="true"></i>{{ perfil.text }}</span>
        </qor-selectable-card>
      }
    </div>
    @if (perfilSelecionado()) {
      <!-- Hidden, not removed, so that a company's typed data is kept if the customer tries the other profile. -->
      <div [hidden]="!isEmpresa()">
        <h2 class="text-base">Dados Comerciais</h2>
        <qor-form-pessoa-juridica />
      </div>
      <h2 class="text-base">Dados Pessoais</h2>
      <qor-form-pessoa-fisica [exibeSexo]="exibeSexo()" [emRevisao]="emRevisao()" />
      <h2 class="text-base">Possui algum código de indicação?</h2>
      <qor-field label="CÓDIGO DE INDICAÇÃO" [formGroup]="formCodigoDeIndicacao">
        <input type="text" formControlName="codigo_indicacao" />
      </qor-field>
    }
  `,
  styles: `
    .tipos {
      display: grid;
      gap: 0.75rem;
      grid-template-columns: 1fr 1fr;
    }

    .tipo {
      display: flex;
      align-items: center;
      gap: 0.5rem;
    }

    h2 {
      margin: 1.5rem 0 1rem;
      font-weight: 700;
    }
  `,
})
export class CadastroPerfilComponent {
  readonly exibeSexo = input(false, { transform: booleanAttribute });
  readonly emRevisao = input(false, { transform: booleanAttribute });
  /** True if the account has been created already. Only the mobile number can still be changed then. */
  readonly fechado = input(false, { transform: booleanAttribute });
  readonly cliente = input<Cliente | null>(null);

  readonly confirmDadosPessoais = output<Perfil>();

  protected readonly perfis = [
    { tipo: TipoCliente.PESSOA_FISICA, text: 'Pessoa Física', icon: 'icon-person' },
    { tipo: TipoCliente.PESSOA_JURIDICA, text: 'Pessoa Jurídica', icon: 'icon-business_center' },
  ];
  protected readonly perfilSelecionado = signal<TipoCliente | null>(null);
  protected readonly isEmpresa = computed(() => this.perfilSelecionado() === TipoCliente.PESSOA_JURIDICA);
  protected readonly formCodigoDeIndicacao = new FormGroup({ codigo_indicacao: texto() });
  private readonly pessoa = viewChild(FormPessoaFisicaComponent);
  /**
   * Has a value for a person too, since the company form is only hidden then. Its presence
   * therefore does not mean that the customer is a company.
   */
  private readonly empresa = viewChild(FormPessoaJuridicaComponent);

  constructor() {
    // Runs again when the customer, either form or the closed flag changes. After a reload it
    // takes several runs: the customer arrives, the profile is selected, the forms are rendered,
    // and only then are they filled and locked.
    effect(() => {
      const [cliente, pessoa, empresa] = [this.cliente(), this.pessoa(), this.empresa()];
      if (!this.fechado()) return;
      if (!pessoa || !empresa) {
        // The two forms appear only when a profile (person or company) is selected. After a reload, select the profile
        // from the customer's record.
        if (cliente) this.perfilSelecionado.set(cliente.tipo_cliente);
        // Selecting the profile renders both forms, which sets both queries and starts the effect
        // again. If the customer has not arrived yet, its arrival does so.
        return;
      }
      // Fill the forms only while the name is empty. A later change of the customer's record then
      // does not overwrite a mobile number that is being edited.
      if (cliente && !pessoa.formGroup.controls.nome.value)
        for (const form of [pessoa, empresa]) form.setValue(cliente);
      // Disabling a group disables all its controls, so the mobile number has to be enabled
      // afterwards. That also makes the person group active again, with only the mobile number
      // counting towards its validity.
      for (const form of [pessoa.formGroup, empresa.formGroup, this.formCodigoDeIndicacao]) form.disable();
      pessoa.formGroup.controls.telefone_celular.enable();
    });
  }

  save(): void {
    const tipo_cliente = this.perfilSelecionado();
    const pessoa = this.pessoa();
    // If someone types company data and then switches to the person profile, this is undefined, so
    // the hidden data is neither checked nor emitted.
    const empresa = this.isEmpresa() ? this.empresa() : undefined;
    if (!tipo_cliente || !pessoa) return;
    // Submit both forms before checking either, so that an invalid person form does not keep the
    // company form from being submitted.
    pessoa.submit();
    empresa?.submit();
    if (pessoa.formGroup.invalid || empresa?.formGroup.invalid) return;
    // The raw value includes disabled controls, which the plain value of a partly locked group
    // would leave out. Spreading an undefined company form adds nothing.
    this.confirmDadosPessoais.emit({
      ...pessoa.formGroup.getRawValue(),
      ...empresa?.formGroup.getRawValue(),
      ...this.formCodigoDeIndicacao.getRawValue(),
      tipo_cliente,
    });
  }
}
