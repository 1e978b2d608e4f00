import { booleanAttribute, Component, input, output } from '@angular/core';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';

/** Tells the customer that something couldn't be loaded, with a button to try again. */
@Component({
  selector: 'qor-nao-lido',
  imports: [ButtonsModule, EmptyModule],
  template: `
    <qor-empty [image]="pequena() ? '' : 'shelf.svg'" [text]="text()" />
    <qor-button
      type="outline"
      [submits]="false"
      [size]="pequena() ? 'small' : 'medium'"
      (btnClick)="tentarDeNovo.emit()"
      >Tentar novamente</qor-button
    >
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      padding: 4rem 1rem;
      gap: 1.25rem;
    }

    :host(.pequena) {
      padding: 1rem;
      gap: 0.75rem;
    }
  `,
  host: { '[class.pequena]': 'pequena()' },
})
export class NaoLidoComponent {
  readonly text = input('Não foi possível carregar os produtos.');

  /** Takes less space, for a page that also has other content. */
  readonly pequena = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
}
