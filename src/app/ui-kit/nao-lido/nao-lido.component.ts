import { booleanAttribute, Component, input, output } from '@angular/core';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';

/** Says that something couldn't be loaded, and offers to try again. */
@Component({
  selector: 'qor-nao-lido',
  imports: [ButtonsModule, EmptyModule],
  template: `
    <qor-empty [image]="pequena() ? '' : 'shelf.svg'" [text]="text()" />
    <qor-button type="outline" [size]="pequena() ? 'small' : 'medium'" (btnClick)="tentarDeNovo.emit()"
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

  /** Smaller, for a page that shows other things too. */
  readonly pequena = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
}
