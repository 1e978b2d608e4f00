import { Component, computed, effect, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { filter } from 'rxjs';
import { FreshStartService } from '@app/core/device/fresh-start.service';
import { onResume } from '@app/core/device/on-resume';
import { ManutencaoComponent } from '@app/shell/pages/manutencao/manutencao.component';
import { InicioFalhouService } from '@app/state/catalogue-customer/aplicativo/inicio-falhou.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** The store is closed, or in trouble. */
@Component({
  selector: 'qor-manutencao-container',
  imports: [ManutencaoComponent],
  template: `<qor-manutencao class="qor-page-content" [mensagem]="mensagem()" [error]="falha()" />`,
})
export class ManutencaoContainerComponent {
  private readonly router = inject(Router);
  private readonly filial = toSignal(inject(FilialFacade).filial$);

  protected readonly mensagem = computed(() => this.filial()?.mensagem_manutencao || '');
  protected readonly falha = toSignal(inject(InicioFalhouService).recusa$);
  /** What was asked for last. */
  private endereco = String(this.router.currentNavigation()?.extras.state?.['endereco'] ?? '/');

  constructor() {
    const freshStartService = inject(FreshStartService);
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(({ url }) => (this.endereco = url));
    // Only a new start finds out that the store has opened.
    onResume(() => void freshStartService.tryAt(this.endereco));
    // It has got well; or this page was opened by a reload, or an old link.
    effect(() => {
      const filial = this.filial();
      if (filial && !filial.em_manutencao) void this.router.navigateByUrl(this.endereco, { replaceUrl: true });
    });
  }
}
