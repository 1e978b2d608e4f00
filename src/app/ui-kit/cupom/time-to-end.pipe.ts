import { Pipe, type PipeTransform } from '@angular/core';
import { isValid } from 'date-fns';

const DAY = 86_400;

const formatarHoraEMinutos = (seconds: number): string => {
  const rest = Math.abs(seconds % DAY);
  return `${Math.floor(rest / 3600)}h${Math.floor((rest % 3600) / 60)}min`;
};

/** Formats the date as dd/mm/yyyy, in UTC like the store's back end. */
const formatDate = (date: Date): string => date.toISOString().slice(0, 10).split('-').reverse().join('/');

/**
 * Returns the hours and minutes until `date`. If a day or more is left, returns the date instead, unless `force` is
 * true.
 */
@Pipe({ name: 'timeToEnd' })
export class TimeToEndPipe implements PipeTransform {
  transform(date: Date, force = false): string {
    if (!isValid(date)) return '--h--min';
    const seconds = Math.round((date.getTime() - Date.now()) / 1000);
    return !force && seconds >= DAY ? formatDate(date) : formatarHoraEMinutos(seconds);
  }
}
