/*
 * Shows a title, the text that the parent places between the component's tags, and one button,
 * whose press reaches the parent through `confirm`.
 */
import { Component, input, output } from '@angular/core';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

@Component({
  selector: 'qor-aviso-cep',
  imports: [ButtonsModule],
  template: `
    <h1>{{ titulo() }}</h1>
    <p><ng-content /></p>
    <qor-button (btnClick)="confirm.emit()">Ok, entendi</qor-button>
  `,
  styleUrl: './validar-cep.scss',
})
export class AvisoCepComponent {
  readonly titulo = input.required<string>();

  readonly confirm = output();
}
