import { isValid, parseISO } from 'date-fns';

/**
 * Parses a date in ISO format. A date without a time becomes midnight in the device's time zone, whereas `new Date`
 * would return midnight in UTC. Returns undefined for "0000-00-00", which the store sends for a missing date.
 */
export const toDate = (text: string | null | undefined): Date | undefined => {
  const date = parseISO(text ?? '');
  return isValid(date) ? date : undefined;
};
