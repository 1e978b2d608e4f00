import { InjectionToken } from '@angular/core';
import { type Locale as DateLocale } from 'date-fns';
import { ptBR } from 'date-fns/locale/pt-BR';

/** Brazilian Portuguese for date-fns. Not in `tokens.ts`: the first download would grow by it. */
export const Locale = new InjectionToken<DateLocale>('Locale', { providedIn: 'root', factory: () => ptBR });
