/*
 * Gives components one entry to the questions: the methods only dispatch actions, and the outcome
 * comes back through the streams, which select from the state or listen to the actions. A method
 * therefore returns before any request is answered. Answers given before the purchase go through
 * `responderPerguntas` and are saved on the device, while answers about an existing purchase go
 * through `responderPerguntasResumo` and are sent at once.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { filter } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type RespostasPerguntas } from '@app/core/models/pergunta';
import { conhecer } from '@app/state/base/conhecer';
import { PerguntasActions } from '@app/state/cart-checkout/perguntas/perguntas.actions';
import { perguntasSelectors } from '@app/state/cart-checkout/perguntas/perguntas.selectors';

/** The store's questions about a purchase, and the customer's answers. */
@Injectable({ providedIn: 'root' })
export class PerguntasFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(perguntasSelectors.isLoading);
  readonly loaded$ = this.store.select(perguntasSelectors.isLoaded);
  /** Emits the questions once they are read, and fails if they can't be read. */
  readonly perguntasConhecidas$ = conhecer(
    this.store.select(perguntasSelectors.isConhecidas),
    () => this.getPerguntas(),
    inject(Actions).pipe(
      ofType(PerguntasActions.getPerguntasFailure),
      filter(({ error }) => isIncerta(error)),
    ),
  );
  readonly naoLidas$ = this.store.select(perguntasSelectors.isNaoLidas);
  readonly perguntas$ = this.store.select(perguntasSelectors.getPerguntasArray);
  readonly perguntasDoPagamento$ = this.store.select(perguntasSelectors.getPerguntasDoPagamentoArray);
  readonly perguntasDoResumo$ = this.store.select(perguntasSelectors.getPerguntasDoResumoArray);
  readonly temRespostas$ = this.store.select(perguntasSelectors.temRespostas);
  readonly temRespostasResumo$ = this.store.select(perguntasSelectors.temRespostasResumo);
  readonly temPerguntaObrigatoriaDoPagamentoSemResposta$ = this.store.select(
    perguntasSelectors.temPerguntaObrigatoriaDoPagamentoSemResposta,
  );
  readonly pulouPerguntas$ = this.store.select(perguntasSelectors.getPulouPerguntas);
  /**
   * Comes from the actions and not from the state, so it has no current value: a late subscriber
   * misses answers that were given earlier.
   */
  readonly responderPerguntasDispatched$ = inject(Actions).pipe(ofType(PerguntasActions.responderPerguntas));
  /**
   * Covers only the answers about an existing purchase. If sending the answers saved on the device
   * fails, nothing is emitted here.
   */
  readonly respostasRecusadas$ = inject(Actions).pipe(ofType(PerguntasActions.responderPerguntasResumoFailure));

  getPerguntas(): void {
    this.store.dispatch(PerguntasActions.getPerguntas());
  }

  /**
   * `respostas` is the complete set, keyed by question id: with `{ 31: 'Sim' }`, question 31 gets
   * its answer and the other questions lose theirs.
   */
  responderPerguntas(respostas: RespostasPerguntas): void {
    this.store.dispatch(PerguntasActions.responderPerguntas({ respostas }));
  }

  /**
   * Without an argument this resets the flag; only `pularPerguntas(true)` marks the questions as
   * skipped.
   */
  pularPerguntas(pulouPerguntas = false): void {
    this.store.dispatch(PerguntasActions.pularPerguntas({ pulouPerguntas }));
  }

  /**
   * The effect sends the answers that the reducer has put into the state, not `respostas` itself.
   * An answer to a question that isn't loaded is dropped, and if no answer is left, nothing is
   * sent.
   */
  responderPerguntasResumo(respostas: RespostasPerguntas, idCompra: number): void {
    this.store.dispatch(PerguntasActions.responderPerguntasResumo({ respostas, idCompra }));
  }

  /**
   * The questions stay in the state without their answers. The copy on the device is emptied too,
   * unless it already belongs to a purchase and still has to be sent.
   */
  limparRespostas(): void {
    this.store.dispatch(PerguntasActions.limparRespostas());
  }
}
