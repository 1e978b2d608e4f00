/*
 * Shows the address fields in a screen that lets the customer save, delete or close. The form, its
 * values and the locking of fields come from the base class; this class adds the title and the
 * last checks before an address goes out. It stores nothing itself: the parent gets the result
 * through the outputs and has to act on it.
 */
import { NgTemplateOutlet } from '@angular/common';
import { booleanAttribute, Component, computed, inject, input, output, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EnderecoAbertoService } from '@app/cart-delivery/form-endereco/endereco-aberto.service';
import { FormEnderecoBaseDirective } from '@app/cart-delivery/form-endereco/form-endereco-base.directive';
import { FormEnderecoComponent } from '@app/cart-delivery/form-endereco/form-endereco.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type Endereco } from '@app/core/models/endereco';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-endereco',
  imports: [ButtonsModule, FormEnderecoComponent, NgTemplateOutlet, SalvandoDirective, ScreenTitleModule],
  templateUrl: './endereco.component.html',
  styleUrl: './endereco.component.scss',
  host: { '[class.desktop]': 'isDesktop()', '[class.template]': 'entregaRetiradaTemplate()' },
})
export class EnderecoComponent extends FormEnderecoBaseDirective {
  readonly loading = input(false, { transform: booleanAttribute });
  readonly possuiEnderecoCadastrado = input(true, { transform: booleanAttribute });
  /** Selects the layout for the delivery pages: a plain title, and the buttons side by side. */
  readonly entregaRetiradaTemplate = input(false, { transform: booleanAttribute });
  readonly manualTitle = input<string | null>(null);
  /** If true, only the fields scroll, so that the buttons stay visible. */
  readonly isModalDesktop = input(false, { transform: booleanAttribute });

  readonly confirm = output<Endereco>();
  readonly delete = output<Partial<Endereco>>();
  readonly closeClicked = output();

  protected readonly isDesktop = toSignal(inject(LayoutUtilsService).isDesktop$, { initialValue: false });
  protected readonly title = computed(() => this.manualTitle() ?? (this.isNew() ? 'Novo Endereço' : 'Editar Endereço'));
  /**
   * A new address has nothing to delete yet, and the main address can't be deleted: `principal:
   * true` gives false even when `isNew` is false.
   */
  protected readonly canDelete = computed(() => !this.isNew() && !this.endereco()?.principal);
  protected readonly salvando = inject(EnderecoAbertoService).salvando;
  private readonly campos = viewChild.required(FormEnderecoComponent);

  protected onSave(): void {
    // Must come before the checks, so that an invalid form shows its errors instead of seeming to
    // ignore the press.
    this.campos().submit();
    // Locked fields are disabled, and Angular leaves disabled controls out of validation, so just
    // the open fields can stop a save here. The other two checks drop a second press while a
    // request runs.
    if (this.form.invalid || this.loading() || this.salvando()) return;
    // Set before `getRawValue` is read, otherwise the customer's first address would go out
    // without being the main one.
    if (!this.possuiEnderecoCadastrado()) this.form.controls.principal.setValue(true);
    // `getRawValue` includes the locked fields, and `endereco` has the data that the form doesn't show.
    this.confirm.emit({ ...this.endereco(), ...this.form.getRawValue() });
  }

  protected onDelete(): void {
    const endereco = this.endereco();
    if (endereco) this.delete.emit(endereco);
  }
}
