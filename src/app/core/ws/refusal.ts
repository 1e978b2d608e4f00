import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError, type WsResponse } from '@app/core/models/api';

const refusal = (reply: WsResponse): ApiError => ({
  status: 400,
  error: { error: reply.message || mensagemDoServidor({ error: reply }) },
});

/** Fails if the reply reports an `error`. The web services refuse with status 200. */
export const failOnError = <Reply extends WsResponse>(reply: Reply): Reply => {
  if (reply.error) throw refusal(reply);
  return reply;
};

/** Fails also without `success: true`: for operations that always report it. */
export const failUnlessSuccess = <Reply extends WsResponse>(reply: Reply): Reply => {
  if (reply.success !== true) throw refusal(reply);
  return failOnError(reply);
};

/** Fails also with `success: false`: for operations where only some stores report it. */
export const failOnRefusal = <Reply extends WsResponse>(reply: Reply): Reply =>
  reply.success === undefined ? failOnError(reply) : failUnlessSuccess(reply);
