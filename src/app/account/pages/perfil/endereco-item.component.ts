/*
 * Shows one address as a title, a line for street and number, and a line for complement and
 * district. A button appears beside it if the parent gives a label, and its click is passed on to
 * the parent.
 */
import { Component, computed, input, output } from '@angular/core';
import { type Endereco } from '@app/core/models/endereco';
import { linhaDeEndereco } from '@app/core/shared/linha-de-endereco';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

@Component({
  selector: 'qor-endereco-item',
  imports: [ButtonsModule],
  template: `
    @let item = endereco();
    <div class="fs-mask">
      <b>{{ item.titulo }}{{ item.principal ? ' - Principal' : '' }}</b>
      <span>{{ rua() }}</span>
      <span>{{ bairro() }}</span>
    </div>
    @if (button()) {
      <qor-button type="outline" size="small" (btnClick)="buttonClick.emit($event)">{{ button() }}</qor-button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 1rem;
    }

    div {
      display: flex;
      min-width: 0;
      flex-direction: column;
      overflow-wrap: anywhere;
    }
  `,
})
export class EnderecoItemComponent {
  readonly endereco = input.required<Endereco>();
  /**
   * The label doubles as the switch: with the empty default the template creates no button.
   */
  readonly button = input('');

  readonly buttonClick = output<Event>();

  /**
   * As a tag, `linhaDeEndereco` gets the values separately from the comma between them, so it
   * decides how the line is joined.
   */
  protected readonly rua = computed(() => linhaDeEndereco`${this.endereco().logradouro}, ${this.endereco().numero}`);
  protected readonly bairro = computed(
    () => linhaDeEndereco`${this.endereco().complemento}, ${this.endereco().bairro}`,
  );
}
