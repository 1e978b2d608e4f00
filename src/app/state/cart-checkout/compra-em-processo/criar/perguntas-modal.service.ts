/*
 * Shows the store's questions in a modal whose code is loaded on demand, and turns the customer's
 * reaction into one result: the answers, `pulou` or `fechou`.
 */
import { inject, Injectable } from '@angular/core';
import { outputToObservable } from '@angular/core/rxjs-interop';
import { defaultIfEmpty, firstValueFrom, map, race } from 'rxjs';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';
import { ModalService } from '@app/core/overlays/modal.service';
import { WindowCodeService } from '@app/core/overlays/window-code.service';

@Injectable({ providedIn: 'root' })
export class PerguntasModalService {
  private readonly modalService = inject(ModalService);
  private readonly windowCodeService = inject(WindowCodeService);

  async perguntar(perguntas: Pergunta[]): Promise<RespostasPerguntas | 'pulou' | 'fechou'> {
    const codigo = await this.windowCodeService.load(
      () => import('@app/checkout/modal-perguntas/modal-perguntas.component'),
    );
    const modal = codigo && this.modalService.openModal(codigo.ModalPerguntasComponent);
    // Without the code or the modal there is nothing to answer, so the caller treats it like a
    // closed modal.
    if (!modal) return 'fechou';
    modal.setInput('perguntas', perguntas);
    modal.setInput('temPerguntaObrigatoria', perguntas.some(falta));

    const { salvarPerguntas, pularPerguntas } = modal.instance;
    // The first reaction wins. If the modal is destroyed before that, its outputs complete without
    // a value, and `firstValueFrom` would reject without the default.
    const resposta = await firstValueFrom(
      race(
        outputToObservable(salvarPerguntas),
        outputToObservable(pularPerguntas).pipe(map(() => 'pulou' as const)),
        this.modalService.closeClick.pipe(map(() => 'fechou' as const)),
      ).pipe(defaultIfEmpty('fechou' as const)),
    );
    if (resposta !== 'fechou') await this.modalService.clearModal();
    return resposta;
  }
}

/**
 * An optional question never counts, answered or not; a required one counts while its answer is
 * absent or empty.
 */
const falta = ({ obrigatoria, cliente_pergunta_resposta }: Pergunta) =>
  obrigatoria && !cliente_pergunta_resposta?.resposta;
