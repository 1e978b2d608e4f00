import { cloneDeep } from 'es-toolkit';
import { filter, map, type OperatorFunction, take } from 'rxjs';
import { pedindo } from '@app/state/base/pedindo';

/**
 * Sends a request on subscription, and emits once whether it succeeded. `respostas$` are the actions for success and
 * failure, which contain the request's data in the field `campo`.
 */
export const sendAndAwait =
  <Campo extends string, Pedido>(
    campo: Campo,
    pedido: Pedido,
    enviar: (pedido: Pedido) => void,
  ): OperatorFunction<Record<Campo, Pedido>, boolean> =>
  (respostas$) => {
    // An answer contains the very object that was sent. Send a copy, so that two calls with the same object don't take
    // each other's answer.
    const enviado = cloneDeep(pedido);
    return respostas$.pipe(
      pedindo(() => enviar(enviado)),
      filter((resposta) => resposta[campo] === enviado),
      take(1),
      map((resposta) => !('error' in resposta)),
    );
  };
