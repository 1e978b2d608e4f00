import { isValid, parseISO } from 'date-fns';

/**
 * A server's ISO text as a date: without a time it means a day here, not in Greenwich. Absent stays absent, and so does
 * what is none: "0000-00-00".
 */
export const toDate = (text: string | null | undefined): Date | undefined => {
  const date = parseISO(text ?? '');
  return isValid(date) ? date : undefined;
};
