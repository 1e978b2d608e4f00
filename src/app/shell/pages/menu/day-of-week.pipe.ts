/*
 * Names a day relative to today, or else by its weekday.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { format, isToday, isTomorrow } from 'date-fns';
import { Locale } from '@app/core/environment/locale';

@Pipe({ name: 'dayOfWeek' })
export class DayOfWeekPipe implements PipeTransform {
  private readonly locale = inject(Locale);

  transform(date: Date): string {
    if (isToday(date)) return 'Hoje';
    if (isTomorrow(date)) return 'Amanhã';
    // Capitalises each part of a hyphenated name: "segunda-feira" becomes "Segunda-Feira".
    return format(date, 'EEEE', { locale: this.locale }).replace(/(^|-)\p{L}/gu, (start) => start.toUpperCase());
  }
}
