import { format, isValid } from 'date-fns';
import { toDate } from '@app/core/api/dates';

/** A server's date for the eye. Each partner writes it in its own way: what can't be read is shown as it came. */
export const dataLegivel = (texto: string | null | undefined, forma: string): string => {
  const data = toDate(texto);
  return data && isValid(data) ? format(data, forma) : (texto ?? '');
};
