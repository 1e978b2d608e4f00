import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError, type WsResponse } from '@app/core/models/api';

const refusal = (reply: WsResponse): ApiError => ({
  status: 400,
  error: { error: reply.message || mensagemDoServidor({ error: reply }) },
});

/** Hands a reply on; one that reports an error, though its status is 200, fails like any other call. */
export const failOnError = <Reply extends WsResponse>(reply: Reply): Reply => {
  if (reply.error) throw refusal(reply);
  return reply;
};

/** The same for operations that also report their success. */
export const failUnlessSuccess = <Reply extends WsResponse>(reply: Reply): Reply => {
  if (reply.success !== true) throw refusal(reply);
  return failOnError(reply);
};

/** The same for operations of which only some stores report the success. */
export const failOnRefusal = <Reply extends WsResponse>(reply: Reply): Reply =>
  reply.success === undefined ? failOnError(reply) : failUnlessSuccess(reply);
