import { computed, inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Pergunta } from '@app/core/models/pergunta';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/**
 * Returns the store's questions about a purchase, with the customer's answers. The page must also call
 * `getPerguntasCompraComResposta`, which reads earlier answers from the store.
 */
export const injectPerguntasDaCompra = (): Signal<Pergunta[]> => {
  const perguntas = toSignal(inject(PerguntasFacade).perguntasDoResumo$, { initialValue: [] });
  const respondidas = toSignal(inject(CompraFacade).perguntas$);
  return computed(() =>
    perguntas().map((pergunta) => {
      if (pergunta.cliente_pergunta_resposta) return pergunta;
      const { cliente_pergunta_resposta } = respondidas()?.find(({ id }) => id === pergunta.id) ?? {};
      if (!cliente_pergunta_resposta) return pergunta;
      const { resposta } = cliente_pergunta_resposta;
      return { ...pergunta, cliente_pergunta_resposta: { cliente_pergunta_id: pergunta.id, resposta } };
    }),
  );
};
