import { format } from 'date-fns';
import { toDate } from '@app/core/api/dates';

/** Formats a date that the server has sent. A date in an unknown format is returned unchanged, "0000-00-00" as "". */
export const dataLegivel = (texto: string | null | undefined, forma: string): string => {
  const data = toDate(texto);
  return data ? format(data, forma) : (texto?.replace(/^0000-00-00.*/, '') ?? '');
};
