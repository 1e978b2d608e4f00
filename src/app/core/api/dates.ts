import { parseISO } from 'date-fns';

/** A server's date: ISO text becomes a date, a text without a time a day here and not in Greenwich; absent stays absent. */
export const toDate = <Text extends string | null | undefined>(text: Text): Date | Exclude<Text, string> =>
  (text ? parseISO(text) : text || undefined) as Date | Exclude<Text, string>;
