import { Component, input, output, signal } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { type Compra } from '@app/core/models/compra';
import { PageModule } from '@app/core/overlays/page.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';

/** What the customer may do with a purchase: the store's flags tell, not its status. */
@Component({
  selector: 'qor-compra-opcoes',
  imports: [ButtonsModule, FieldModule, PageModule, ReactiveFormsModule, RouterLink],
  templateUrl: './compra-opcoes.component.html',
  styleUrl: './compra-opcoes.component.scss',
})
export class CompraOpcoesComponent {
  readonly compra = input.required<Compra>();
  /** Outlives the sheet: what was typed is there again when it is opened anew. */
  readonly observacao = input.required<FormControl<string>>();

  readonly afterClose = output<boolean>();
  /** With the customer's words. */
  readonly cancelarCompra = output<string>();

  protected readonly openModalNome = signal(true);
  protected readonly estaCancelando = signal(false);

  protected afterCloseHandler(): void {
    this.openModalNome.set(false);
    this.afterClose.emit(false);
  }

  protected confirmar(): void {
    // The sheet takes its time to leave, and a second press still reaches it.
    if (!this.openModalNome()) return;
    this.cancelarCompra.emit(this.observacao().value);
    this.afterCloseHandler();
  }
}
