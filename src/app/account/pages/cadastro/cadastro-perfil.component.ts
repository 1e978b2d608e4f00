import { booleanAttribute, Component, input, output, signal, viewChild } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { FormPessoaFisicaComponent } from '@app/account/shared-forms/pessoa/form-pessoa-fisica.component';
import { FormPessoaJuridicaComponent } from '@app/account/shared-forms/pessoa/form-pessoa-juridica.component';
import { type DadosComerciais, type DadosPessoais, type PreCadastro } from '@app/core/models/cliente';
import { TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';

export type Perfil = DadosPessoais & Partial<DadosComerciais> & Pick<PreCadastro, 'codigo_indicacao' | 'tipo_cliente'>;

/** A person or a company, and the friend who sent them. */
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
          [checked]="perfilSelecionado() === perfil.tipo"
          (changed)="perfilSelecionado.set(perfil.tipo)"
        >
          <span title class="tipo"><i [class]="perfil.icon" aria-hidden="true"></i>{{ perfil.text }}</span>
        </qor-selectable-card>
      }
    </div>
    @if (perfilSelecionado() === TipoCliente.PESSOA_JURIDICA) {
      <h2 class="text-base">Dados Comerciais</h2>
      <qor-form-pessoa-juridica />
    }
    @if (perfilSelecionado()) {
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

  readonly confirmDadosPessoais = output<Perfil>();

  protected readonly TipoCliente = TipoCliente;
  protected readonly perfis = [
    { tipo: TipoCliente.PESSOA_FISICA, text: 'Pessoa Física', icon: 'icon-person' },
    { tipo: TipoCliente.PESSOA_JURIDICA, text: 'Pessoa Jurídica', icon: 'icon-business_center' },
  ];
  protected readonly perfilSelecionado = signal<TipoCliente | null>(null);
  protected readonly formCodigoDeIndicacao = new FormGroup({
    codigo_indicacao: new FormControl('', { nonNullable: true }),
  });
  private readonly pessoa = viewChild(FormPessoaFisicaComponent);
  private readonly empresa = viewChild(FormPessoaJuridicaComponent);

  save(): void {
    const tipo_cliente = this.perfilSelecionado();
    const pessoa = this.pessoa();
    const empresa = this.empresa();
    if (!tipo_cliente || !pessoa) return;
    pessoa.submit();
    empresa?.submit();
    if (!pessoa.formGroup.valid || empresa?.formGroup.valid === false) return;
    this.confirmDadosPessoais.emit({
      ...pessoa.formGroup.getRawValue(),
      ...empresa?.formGroup.getRawValue(),
      ...this.formCodigoDeIndicacao.getRawValue(),
      tipo_cliente,
    });
  }
}
