import { Component, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { FreshStartService } from '@app/core/device/fresh-start.service';
import { onResume } from '@app/core/device/on-resume';
import { type ErroManutencao, ManutencaoComponent } from '@app/shell/pages/manutencao/manutencao.component';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** The store is closed, or out of reach. Only a new start finds out that it has opened. */
@Component({
  selector: 'qor-manutencao-container',
  imports: [ManutencaoComponent],
  template: `<qor-manutencao class="qor-page-content" [mensagem]="mensagem()" [error]="error" />`,
})
export class ManutencaoContainerComponent {
  private readonly freshStartService = inject(FreshStartService);
  private readonly filial = toSignal(inject(FilialFacade).filial$);

  protected readonly mensagem = computed(() => this.filial()?.mensagem_manutencao || '');
  protected readonly error: ErroManutencao = inject(Router).currentNavigation()?.extras.state ?? {};

  constructor() {
    onResume(() => this.start());
    // A reload, or an old link. Whoever was led here from elsewhere may have an open branch, and something else that fails.
    const isOpened = this.freshStartService.opening.path === '/manutencao';
    effect(() => {
      const filial = this.filial();
      if (isOpened && filial && !filial.em_manutencao) this.start();
    });
  }

  private start(): void {
    void this.freshStartService.tryAt('/');
  }
}
