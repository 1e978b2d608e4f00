/*
 * Checks a card's expiry date as one count of months, so that a single comparison covers year and
 * month.
 */
import { type AbstractControl, type ValidationErrors } from '@angular/forms';

/** Accepts "MM/AA" and "MM/AAAA", unless the month has passed. */
export const validadeCartao = ({ value }: AbstractControl<string>): ValidationErrors | null => {
  const [mes, ano = ''] = value.split('/');
  // Text without a year, such as "12", gives no error here.
  if (!ano) return null;
  const hoje = new Date();
  const anoCompleto = Number(ano.length === 2 ? `${String(hoje.getFullYear()).slice(0, 2)}${ano}` : ano);
  // In March 2025, "02/25" gives 2025 * 12 + 2 = 24302, below the current 24303, so it's invalid;
  // "03/25" gives 24303 and passes. `getMonth()` counts from 0, hence the + 1 below.
  const meses = anoCompleto * 12 + Number(mes);
  const isMes = Number(mes) >= 1 && Number(mes) <= 12;
  return isMes && meses >= hoje.getFullYear() * 12 + hoje.getMonth() + 1 ? null : { invalid: true };
};
