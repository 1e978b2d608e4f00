import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter } from 'rxjs';
import { deVolta$ } from '@app/core/device/de-volta';
import { injectEnderecoPedido } from '@app/core/device/endereco-pedido';
import { FreshStartService } from '@app/core/device/fresh-start.service';
import { NetworkService } from '@app/core/device/network.service';
import { onResume } from '@app/core/device/on-resume';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { SemConexaoModule } from '@app/ui-kit/sem-conexao/sem-conexao.module';

const PATH = '/sem-conexao';

/** So often in a tab the app starts anew by itself: where a file is missing for good, that would never end. */
const SOZINHO = 5;
const INICIOS = 'inicios-sozinho';

/**
 * The app could not start, or not show its first page. What was asked for waits behind this one, for the store or its own
 * code, and takes its place as soon as it can.
 */
@Component({
  selector: 'qor-sem-conexao-container',
  imports: [ButtonsModule, SemConexaoModule],
  template: `
    <qor-sem-conexao class="qor-page-content">
      <qor-button type="outline" [disabled]="tentando()" (btnClick)="start()">Tentar novamente</qor-button>
    </qor-sem-conexao>
  `,
  styles: `
    qor-button {
      margin-top: 1.25rem;
    }
  `,
})
export class SemConexaoContainerComponent {
  private readonly networkService = inject(NetworkService);
  private readonly freshStartService = inject(FreshStartService);
  private readonly endereco = injectEnderecoPedido(PATH);
  protected readonly tentando = signal(false);

  constructor() {
    const router = inject(Router);
    deVolta$
      .pipe(
        filter(() => !router.currentNavigation()),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        // Code that has failed comes only with a new start.
        router.navigateByUrl(this.endereco(), { replaceUrl: true }).catch(() => void this.startAlone());
      });

    // A reload. Right after a failure nothing is loaded anew: where a file is missing for good, that would never end.
    if (this.freshStartService.opening.path === PATH) void this.startIfConnected();
    onResume(() => void this.startIfConnected());
    const listener = this.networkService.addListener('networkStatusChange', ({ connected }) => {
      if (connected) void this.start();
    });
    inject(DestroyRef).onDestroy(async () => (await listener).remove());
  }

  private async startIfConnected(): Promise<void> {
    if (!(await this.networkService.isNotConnection())) void this.start();
  }

  private async startAlone(): Promise<void> {
    const inicios = Number(sessionStorage.getItem(INICIOS));
    if (inicios >= SOZINHO || !(await this.freshStartService.isReachable(PATH))) return;
    sessionStorage.setItem(INICIOS, String(inicios + 1));
    this.freshStartService.open(this.endereco());
  }

  protected async start(): Promise<void> {
    this.tentando.set(true);
    // Where it works, the page is on its way out.
    this.tentando.set(await this.freshStartService.tryAt(this.endereco()));
  }
}
