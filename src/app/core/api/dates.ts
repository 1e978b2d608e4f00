import { isValid, parseISO } from 'date-fns';

/**
 * Parses a server's ISO text. A text without a time is midnight here (`new Date` would take UTC). Undefined for
 * "0000-00-00", which the store sends for "no date".
 */
export const toDate = (text: string | null | undefined): Date | undefined => {
  const date = parseISO(text ?? '');
  return isValid(date) ? date : undefined;
};
