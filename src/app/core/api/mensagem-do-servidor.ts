import { type ApiError, type ApiErrorBody } from '@app/core/models/api';

/** What the server tells the customer about a refusal, wherever its reply says it; null when it says nothing. */
export const mensagemDoServidor = ({ error: body }: Pick<ApiError, 'error'>): string | null => {
  if (!body || typeof body === 'string') return null;
  const { errors, error } = body as ApiErrorBody;
  if (Array.isArray(errors) && errors.length) return errors.map(({ message }) => message).join(', ');
  return (typeof error === 'string' ? error : error?.message) || null;
};
