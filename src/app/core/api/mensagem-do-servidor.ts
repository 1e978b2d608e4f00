import { type ApiError, type ApiErrorBody } from '@app/core/models/api';

/** The server's text for the customer, from any of the fields where its replies have one; null without a text. */
export const mensagemDoServidor = ({ error: body }: Pick<ApiError, 'error'>): string | null => {
  if (!body || typeof body === 'string') return null;
  const { errors, error } = body as ApiErrorBody;
  if (Array.isArray(errors) && errors.length) return errors.map(({ message }) => message).join(', ');
  return (typeof error === 'string' ? error : error?.message) || null;
};
