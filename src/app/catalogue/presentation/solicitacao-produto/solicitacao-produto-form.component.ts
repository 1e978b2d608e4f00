/*
 * Collects three texts about a wanted product and hands them to the parent through `enviar`; it
 * calls no server itself. The parent triggers `submit`, which emits only if the form is valid. The
 * texts stay in the fields after that, until the parent calls `reset`.
 */
import { Component, output } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { type SolicitacaoProduto } from '@app/core/api/clients/produto-api.service';
import { FieldModule } from '@app/ui-kit/field/field.module';

/**
 * The same keys as the request, but every value is a string: a field left blank is an empty
 * string, not null.
 */
export type SolicitacaoDigitada = Record<keyof SolicitacaoProduto, string>;

/** The form in which the customer suggests a product. The button that calls `submit` is in the parent component. */
@Component({
  selector: 'qor-solicitacao-produto-form',
  imports: [FieldModule, ReactiveFormsModule],
  template: `
    <form [formGroup]="form" (ngSubmit)="submit()">
      <p>
        Use o formulário abaixo para nos dar mais detalhes sobre o produto. Assim podemos ampliar a variedade, para que
        você possa sempre encontrar o que precisa.
      </p>
      <qor-field label="PRODUTO*" message="Por favor, informe um produto.">
        <input formControlName="produto" />
      </qor-field>
      <qor-field label="CÓDIGO DE BARRAS">
        <input formControlName="codigo_barras" maxlength="15" />
      </qor-field>
      <qor-field label="OBSERVAÇÕES">
        <textarea formControlName="observacao" rows="4"></textarea>
      </qor-field>
    </form>
  `,
  styles: `
    form {
      display: flex;
      flex-direction: column;
      gap: 1rem;
    }

    p {
      color: var(--qor-color-secondary-default-main);
      font-size: 0.875rem;
      text-align: center;
    }
  `,
})
export class SolicitacaoProdutoFormComponent {
  readonly enviar = output<SolicitacaoDigitada>();

  /**
   * `nonNullable` makes a reset return to the empty string instead of null, which
   * `SolicitacaoDigitada` relies on. The keys must match both that type and the `formControlName`
   * values in the template.
   */
  protected readonly form = new FormGroup({
    produto: new FormControl('', { nonNullable: true, validators: [Validators.required] }),
    codigo_barras: new FormControl('', { nonNullable: true }),
    observacao: new FormControl('', { nonNullable: true }),
  });

  submit(): void {
    // Counts all fields as visited, including an empty `produto` that the customer never entered.
    this.form.markAllAsTouched();
    if (this.form.valid) this.enviar.emit(this.form.getRawValue());
  }

  /**
   * Fills the fields with `solicitacao`, or empties them without it. Either way the form counts as
   * untouched again.
   */
  reset(solicitacao?: SolicitacaoDigitada): void {
    this.form.reset(solicitacao);
  }
}
