/*
 * Passes the branch's message and the refused start to the maintenance page, and watches for two
 * ways out. A resume of the app tries a fresh start at the requested address, and a branch that
 * isn't under maintenance leads there through the router.
 */
import { Component, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { onResume } from '@app/core/device/on-resume';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';
import { injectRequestedAddress } from '@app/core/navigation/requested-address';
import { ManutencaoComponent } from '@app/shell/pages/manutencao/manutencao.component';
import { InicioFalhouService } from '@app/state/catalogue-customer/aplicativo/inicio-falhou.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** Shown while the store is closed, or has refused the start of the app. */
@Component({
  selector: 'qor-manutencao-container',
  imports: [ManutencaoComponent],
  template: `<qor-manutencao class="qor-page-content" [mensagem]="mensagem()" [error]="falha()" />`,
})
export class ManutencaoContainerComponent {
  private readonly filial = toSignal(inject(FilialFacade).filial$);

  /**
   * An empty string makes the page fall back to its default headline.
   */
  protected readonly mensagem = computed(() => this.filial()?.mensagem_manutencao || '');
  protected readonly falha = toSignal(inject(InicioFalhouService).recusa$);

  constructor() {
    const router = inject(Router);
    const freshStartService = inject(FreshStartService);
    // The address is a function, called only at the moment of leaving.
    const endereco = injectRequestedAddress('/manutencao');
    // Reload the app: only the start of the app reads whether the store is open.
    onResume(() => void freshStartService.tryAt(endereco()));
    effect(() => {
      const filial = this.filial();
      // While no branch is known the page stays, since that doesn't mean the store is open. The
      // replaced history entry keeps the back button from returning here.
      if (filial && !filial.em_manutencao) void router.navigateByUrl(endereco(), { replaceUrl: true });
    });
  }
}
