import { Component, inject, input } from '@angular/core';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** Replaces the content of a page if the customer's record couldn't be read. */
@Component({
  selector: 'qor-cadastro-nao-lido',
  imports: [NaoLidoComponent, ScreenTitleModule],
  template: `
    <qor-screen-title #bar leftIcon="icon-arrow_back" leftIconColor="secondary" [title]="title()" />
    <qor-wide-title [bar]="bar" />
    <qor-nao-lido text="Não foi possível carregar os seus dados." (tentarDeNovo)="clienteFacade.init()" />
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
  host: { '[attr.title]': 'null' }, // otherwise the browser shows `title` as a tooltip
})
export class CadastroNaoLidoComponent {
  readonly title = input.required<string>();

  protected readonly clienteFacade = inject(ClienteFacade);
}
