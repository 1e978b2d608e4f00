/*
 * Draws a title bar, a wide title that takes the same bar through the `bar` template reference,
 * and an error text with a retry event. The retry calls `init()` on the customer facade and does
 * nothing else here. The component has no output and no state of its own, so it can't tell when
 * the retry has succeeded: whatever placed it has to remove it.
 */
import { Component, inject, input } from '@angular/core';
import { ListaFalhouComponent } from '@app/catalogue/presentation/listagem/lista-falhou.component';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** In the place of a page that shows the customer's own record, which couldn't be read. */
@Component({
  selector: 'qor-cadastro-falhou',
  imports: [ListaFalhouComponent, ScreenTitleModule],
  template: `
    <qor-screen-title #bar leftIcon="icon-arrow_back" leftIconColor="secondary" [title]="title()" />
    <qor-wide-title [bar]="bar" />
    <qor-lista-falhou text="Não foi possível carregar os seus dados." (tentarDeNovo)="clienteFacade.init()" />
  `,
  styles: `
    :host {
      display: block;
    }

    qor-wide-title {
      max-width: 40rem;
      margin: 0 auto;
      padding: 1.5rem 0.938rem 0;
    }
  `,
})
export class CadastroFalhouComponent {
  readonly title = input.required<string>();

  protected readonly clienteFacade = inject(ClienteFacade);
}
