import { Component, DestroyRef, inject } from '@angular/core';
import { Router } from '@angular/router';
import { FreshStartService } from '@app/core/device/fresh-start.service';
import { NetworkService } from '@app/core/device/network.service';
import { onResume } from '@app/core/device/on-resume';
import { SemConexaoModule } from '@app/ui-kit/sem-conexao/sem-conexao.module';

const PATH = '/sem-conexao';

/** The app could not start, or not show its first page. It leads to the asked address as soon as there is a connection. */
@Component({
  selector: 'qor-sem-conexao-container',
  imports: [SemConexaoModule],
  template: `<qor-sem-conexao class="qor-page-content" />`,
})
export class SemConexaoContainerComponent {
  private readonly networkService = inject(NetworkService);
  private readonly freshStartService = inject(FreshStartService);
  private readonly endereco: string;

  constructor() {
    const { endereco } = inject(Router).currentNavigation()?.extras.state ?? {};
    this.endereco = typeof endereco === 'string' && !endereco.startsWith(PATH) ? endereco : '/';

    // A reload. Right after a failure nothing is tried: where a file is missing for good, that would never end.
    if (this.freshStartService.opening.path === PATH) void this.startIfConnected();
    onResume(() => void this.startIfConnected());
    const listener = this.networkService.addListener('networkStatusChange', ({ connected }) => {
      if (connected) this.start();
    });
    inject(DestroyRef).onDestroy(async () => (await listener).remove());
  }

  private async startIfConnected(): Promise<void> {
    if (!(await this.networkService.isNotConnection())) this.start();
  }

  private start(): void {
    void this.freshStartService.tryAt(this.endereco);
  }
}
