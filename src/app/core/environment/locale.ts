import { InjectionToken } from '@angular/core';
import { type Locale as DateLocale } from 'date-fns';
import { ptBR } from 'date-fns/locale/pt-BR';

/** Brazilian Portuguese for date-fns. Keep this out of `tokens.ts`: it would make the first download bigger. */
export const Locale = new InjectionToken<DateLocale>('Locale', { providedIn: 'root', factory: () => ptBR });
