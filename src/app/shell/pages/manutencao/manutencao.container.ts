import { Component, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { injectEnderecoPedido } from '@app/core/device/endereco-pedido';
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
  private readonly filial = toSignal(inject(FilialFacade).filial$);

  protected readonly mensagem = computed(() => this.filial()?.mensagem_manutencao || '');
  protected readonly falha = toSignal(inject(InicioFalhouService).recusa$);

  constructor() {
    const router = inject(Router);
    const freshStartService = inject(FreshStartService);
    const endereco = injectEnderecoPedido('/manutencao');
    // Only a new start finds out that the store has opened.
    onResume(() => void freshStartService.tryAt(endereco()));
    // It has got well; or this page was opened by a reload, or an old link.
    effect(() => {
      const filial = this.filial();
      if (filial && !filial.em_manutencao) void router.navigateByUrl(endereco(), { replaceUrl: true });
    });
  }
}
