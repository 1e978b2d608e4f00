/*
 * Feeds the "Sobre" page from the state's `filial` and from Capacitor's information about the
 * installed app. Nothing is drawn until `filial` has a value; the version arrives independently
 * and appears once its promise settles.
 */
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { App } from '@capacitor/app';
import { SobreComponent } from '@app/home-content/pages/sobre/sobre.component';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Component({
  selector: 'qor-sobre-container',
  imports: [SobreComponent],
  template: `
    @if (filial(); as atual) {
      <qor-sobre
        class="qor-page-content"
        [sobre]="atual.texto_rodape"
        [versao]="versao()"
        [participaTolvane]="atual.participa_tolvane"
      />
    }
  `,
})
export class SobreContainerComponent {
  protected readonly filial = toSignal(inject(FilialFacade).filial$);
  protected readonly versao = signal('');

  constructor() {
    // Version 2.4.0 with build 310 becomes `2.4.0 (310)`. The second handler takes the rejection,
    // which also occurs in a browser, where Capacitor has no such information.
    App.getInfo().then(
      ({ version, build }) => this.versao.set(`${version} (${build})`),
      () => this.versao.set('Versão não disponível'),
    );
  }
}
