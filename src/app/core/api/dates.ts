import { isValid, parseISO } from 'date-fns';

/**
 * Parses an ISO text of the server. A date without a time means midnight on this device (`new Date` would take it for
 * midnight in UTC). Returns undefined for "0000-00-00", which the store sends for "no date".
 */
export const toDate = (text: string | null | undefined): Date | undefined => {
  const date = parseISO(text ?? '');
  return isValid(date) ? date : undefined;
};
