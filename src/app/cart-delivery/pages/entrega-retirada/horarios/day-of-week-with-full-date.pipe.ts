/*
 * Parses an ISO date, chooses a pattern by how near the day is, and capitalises the words of the
 * formatted text.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { format, isToday, isTomorrow, isValid, parseISO } from 'date-fns';
import { Locale } from '@app/core/environment/locale';

/**
 * Formats a date as "Hoje, 3 Set 2024", "Amanhã, 4 Set 2024" or "Quinta-Feira, 5 Set 2024". Returns '' for an invalid
 * date.
 */
@Pipe({ name: 'DayOfWeekWithFullDate' })
export class DayOfWeekWithFullDatePipe implements PipeTransform {
  private readonly locale = inject(Locale);

  transform(dia: string | null | undefined): string {
    // A missing date becomes '', which `parseISO` turns into an invalid date instead of throwing.
    const data = parseISO(dia ?? '');
    if (!isValid(data)) return '';
    if (isToday(data)) return `Hoje, ${this.formatar(data, 'd MMM y')}`;
    if (isTomorrow(data)) return `Amanhã, ${this.formatar(data, 'd MMM y')}`;
    return this.formatar(data, 'EEEE, d MMM y');
  }

  private formatar(data: Date, forma: string): string {
    // Matches a letter only if no letter or digit stands before it. Unlike `\b`, this treats
    // accented letters as part of the word: "amanhã" doesn't get a capital in its middle.
    return format(data, forma, { locale: this.locale }).replace(/(?<![\p{L}\d])\p{L}/gu, (letra) =>
      letra.toUpperCase(),
    );
  }
}
