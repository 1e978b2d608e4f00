/*
 * Opens the questions in a modal and passes the customer's reaction to `PerguntasFacade`, either
 * as answers or as a skip. The modal's code is loaded on demand, so `abrir` is asynchronous. Its
 * promise resolves once the modal is open, not when the customer has answered.
 */
import { inject, Injectable } from '@angular/core';
import { outputToObservable } from '@angular/core/rxjs-interop';
import { merge, take } from 'rxjs';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';
import { ModalService } from '@app/core/overlays/modal.service';
import { WindowCodeService } from '@app/core/overlays/window-code.service';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';

/** Asks the store's questions on a wide screen. */
@Injectable({ providedIn: 'root' })
export class PerguntasModalService {
  private readonly modalService = inject(ModalService);
  private readonly perguntasFacade = inject(PerguntasFacade);
  private readonly windowCodeService = inject(WindowCodeService);

  async abrir(perguntas: Pergunta[], temPerguntaObrigatoria: boolean): Promise<void> {
    const codigo = await this.windowCodeService.load(
      () => import('@app/checkout/modal-perguntas/modal-perguntas.component'),
    );
    // Without the code or the modal there is nothing to show: the method ends, and neither answers
    // nor a skip are recorded.
    if (!codigo) return;
    const modal = this.modalService.openModal(codigo.ModalPerguntasComponent, { open: true, showCloseButton: true });
    if (!modal) return;
    modal.setInput('perguntas', perguntas);
    modal.setInput('temPerguntaObrigatoria', temPerguntaObrigatoria);

    // Answered first, closed afterwards: whoever waits for the answers goes on at once.
    merge(outputToObservable(modal.instance.salvarPerguntas), outputToObservable(modal.instance.pularPerguntas))
      .pipe(take(1))
      .subscribe((respostas) => {
        // Saving with every answer left at null counts as skipping.
        if (respostas && temResposta(respostas)) this.perguntasFacade.responderPerguntas(respostas);
        else this.perguntasFacade.pularPerguntas(true);
        void this.modalService.clearModal();
      });
  }
}

/**
 * Only null means unanswered: one null and one false give true, while two nulls or an empty object
 * give false.
 */
const temResposta = (respostas: RespostasPerguntas) => Object.values(respostas).some((resposta) => resposta !== null);
