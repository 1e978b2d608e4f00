import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { PerguntasComponent } from '@app/checkout/pages/perguntas/perguntas.component';
import { type RespostasPerguntas } from '@app/core/models/pergunta';
import { PerguntaInsercao } from '@app/core/models/tabelas/pergunta-insercao';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';

/** What the store wants to know before a purchase is made, or about one that is. */
@Component({
  selector: 'qor-perguntas-container',
  imports: [PerguntasComponent],
  template: `
    <qor-perguntas class="qor-page-content" [perguntas]="perguntas()" (salvarFormulario)="salvarFormulario($event)" />
  `,
})
export class PerguntasContainerComponent {
  private readonly router = inject(Router);
  private readonly perguntasFacade = inject(PerguntasFacade);

  private readonly isResumo = inject(ActivatedRoute).snapshot.paramMap.get('insercao') === PerguntaInsercao.RESUMO;
  protected readonly perguntas = toSignal(
    this.isResumo ? this.perguntasFacade.perguntasDoResumo$ : this.perguntasFacade.perguntasDoPagamento$,
    { initialValue: [] },
  );

  ionViewWillEnter(): void {
    this.perguntasFacade.getPerguntas();
  }

  protected salvarFormulario(respostas: RespostasPerguntas): void {
    if (!this.isResumo) return this.perguntasFacade.responderPerguntas(respostas);
    const idCompra = this.router.parseUrl(this.router.url).queryParamMap.get('idCompra');
    this.perguntasFacade.responderPerguntasResumo(respostas, Number(idCompra));
  }
}
