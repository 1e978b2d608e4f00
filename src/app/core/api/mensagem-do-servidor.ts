import { type ApiError, type ApiErrorBody } from '@app/core/models/api';

/** Finds the text for the customer in the reply to a failed request. The text may be in one of several fields. */
export const mensagemDoServidor = ({ error: body }: Pick<ApiError, 'error'>): string | null => {
  if (!body || typeof body === 'string') return null;
  const { errors, error } = body as ApiErrorBody;
  if (Array.isArray(errors) && errors.length) {
    const mensagens = errors.map(({ message }) => message).join(', ');
    return mensagens.replaceAll('., ', '. '); // some messages are whole sentences
  }
  return (typeof error === 'string' ? error : error?.message) || null;
};
