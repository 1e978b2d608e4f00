import { InjectionToken } from '@angular/core';
import { type Locale as DateLocale } from 'date-fns';
import { ptBR } from 'date-fns/locale/pt-BR';

/** The date library's Brazilian Portuguese; apart from the other tokens, since the start needs none of it. */
export const Locale = new InjectionToken<DateLocale>('Locale', { providedIn: 'root', factory: () => ptBR });
