import { Component, DestroyRef, DOCUMENT, inject } from '@angular/core';
import { NetworkService } from '@app/core/device/network.service';
import { SemConexaoModule } from '@app/ui-kit/sem-conexao/sem-conexao.module';

/** The app could not start without a connection: it starts anew as soon as there is one. */
@Component({
  selector: 'qor-sem-conexao-container',
  imports: [SemConexaoModule],
  template: `<qor-sem-conexao class="qor-page-content" />`,
})
export class SemConexaoContainerComponent {
  constructor() {
    const document = inject(DOCUMENT);
    const listener = inject(NetworkService).addListener('networkStatusChange', ({ connected }) => {
      if (connected) document.location.assign('/home');
    });
    inject(DestroyRef).onDestroy(async () => (await listener).remove());
  }
}
