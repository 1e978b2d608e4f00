import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { type ErroManutencao, ManutencaoComponent } from '@app/shell/pages/manutencao/manutencao.component';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** The store is closed, or out of reach. */
@Component({
  selector: 'qor-manutencao-container',
  imports: [ManutencaoComponent],
  template: `<qor-manutencao class="qor-page-content" [mensagem]="mensagem()" [error]="error" />`,
})
export class ManutencaoContainerComponent {
  private readonly filial = toSignal(inject(FilialFacade).filial$);

  protected readonly mensagem = computed(() => this.filial()?.mensagem_manutencao || '');
  protected readonly error: ErroManutencao = inject(Router).currentNavigation()?.extras.state ?? {};
}
