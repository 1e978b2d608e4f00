import { parseISO } from 'date-fns';

/** A server's ISO text as a date: without a time it means a day here, not in Greenwich. Absent stays absent. */
export const toDate = (text: string | null | undefined): Date | undefined => (text ? parseISO(text) : undefined);
