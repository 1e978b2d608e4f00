import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError, type WsResponse } from '@app/core/models/api';

const refusal = (reply: WsResponse): ApiError => ({
  status: 400,
  error: { error: reply.message || mensagemDoServidor({ error: reply }) },
});

/** Fails if the reply has an `error`. The web services answer with status 200 even if they refuse a request. */
export const failOnError = <Reply extends WsResponse>(reply: Reply): Reply => {
  if (reply.error) throw refusal(reply);
  return reply;
};

/**
 * Fails if the reply has an `error`, or lacks `success: true`. Use this for operations whose replies always have the
 * field `success`.
 */
export const failUnlessSuccess = <Reply extends WsResponse>(reply: Reply): Reply => {
  if (reply.success !== true) throw refusal(reply);
  return failOnError(reply);
};

/**
 * Fails if the reply has an `error`, or `success: false`. Use this for operations whose replies have the field
 * `success` only in some stores.
 */
export const failOnRefusal = <Reply extends WsResponse>(reply: Reply): Reply =>
  reply.success === undefined ? failOnError(reply) : failUnlessSuccess(reply);
