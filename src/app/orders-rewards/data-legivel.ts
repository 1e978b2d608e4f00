import { format, isValid } from 'date-fns';
import { toDate } from '@app/core/api/dates';

/** Formats a date of the server. Each partner has its own format: a date that can't be parsed is returned as it is. */
export const dataLegivel = (texto: string | null | undefined, forma: string): string => {
  const data = toDate(texto);
  return data && isValid(data) ? format(data, forma) : (texto ?? '');
};
