import { Component, input, output, signal } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { type Compra } from '@app/core/models/compra';
import { PageModule } from '@app/core/overlays/page.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';

/**
 * Shows what the customer can do with a purchase, for example cancel it. Fields such as `efetuar_troca` decide that,
 * not the status of the purchase.
 */
@Component({
  selector: 'qor-compra-opcoes',
  imports: [ButtonsModule, FieldModule, PageModule, ReactiveFormsModule, RouterLink],
  templateUrl: './compra-opcoes.component.html',
  styleUrl: './compra-opcoes.component.scss',
})
export class CompraOpcoesComponent {
  readonly compra = input.required<Compra>();
  /**
   * The reason for a cancellation. The parent component owns this field, so that the typed text is still there when the
   * sheet opens again.
   */
  readonly observacao = input.required<FormControl<string>>();

  readonly afterClose = output<boolean>();
  readonly cancelarCompra = output<string>();

  protected readonly openModalNome = signal(true);
  protected readonly estaCancelando = signal(false);

  protected afterCloseHandler(): void {
    this.openModalNome.set(false);
    this.afterClose.emit(false);
  }

  protected confirmar(): void {
    // Ignore a second press while the sheet slides out.
    if (!this.openModalNome()) return;
    this.cancelarCompra.emit(this.observacao().value);
    this.afterCloseHandler();
  }
}
