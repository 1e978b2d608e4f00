/*
 * Shows a picture, a message and a button for another attempt after a failed read.
 */
import { Component, input, output } from '@angular/core';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';

/** In the place of what couldn't be read. */
@Component({
  selector: 'qor-lista-falhou',
  imports: [ButtonsModule, EmptyModule],
  template: `
    <qor-empty image="shelf.svg" [text]="text()" />
    <qor-button type="outline" (btnClick)="tentarDeNovo.emit()">Tentar novamente</qor-button>
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      padding: 4rem 1rem;
      gap: 1.25rem;
    }
  `,
})
export class ListaFalhouComponent {
  readonly text = input('Não foi possível carregar os produtos.');

  /**
   * Reading again is up to the parent, which also has to remove this component afterwards.
   */
  readonly tentarDeNovo = output();
}
