import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, merge, timer } from 'rxjs';
import { deVolta$ } from '@app/core/device/de-volta';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';
import { injectRequestedAddress } from '@app/core/navigation/requested-address';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { SemConexaoModule } from '@app/ui-kit/sem-conexao/sem-conexao.module';

/** Shown while the app can't start, or its first page can't be loaded. Keeps trying to open the requested page. */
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
  private readonly freshStartService = inject(FreshStartService);
  private readonly endereco = injectRequestedAddress('/sem-conexao');
  protected readonly tentando = signal(false);

  constructor() {
    const router = inject(Router);
    let hasFailed = false;
    const open = () => router.navigateByUrl(this.endereco(), { replaceUrl: true }).catch(() => (hasFailed = true));
    merge(timer(0), deVolta$)
      .pipe(
        // Don't retry while the requested page is still being opened: its guards wait for the store.
        filter(() => !router.currentNavigation()),
        takeUntilDestroyed(),
      )
      // After a failure, reload the app: many browsers never load a file of code again that has failed once.
      .subscribe(() => void (hasFailed ? this.start() : open()));
  }

  protected async start(): Promise<void> {
    this.tentando.set(true);
    // `tryAt` returns true if the app is reloading: the button then stays disabled.
    this.tentando.set(await this.freshStartService.tryAt(this.endereco()));
  }
}
