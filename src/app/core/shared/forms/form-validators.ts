import { type AbstractControl, type ValidationErrors, type ValidatorFn, Validators } from '@angular/forms';
import { isValid, parse } from 'date-fns';
import { ValidationPatterns } from '@app/core/shared/forms/validation-patterns';

/** Calculates a check digit of a CPF or CNPJ: a weighted sum, modulo 11. */
const checkDigit = (digits: number[], weights: number[]): number => {
  const rest = digits.reduce((sum, digit, index) => sum + digit * (weights[index] ?? 0), 0) % 11;
  return rest < 2 ? 0 : 11 - rest;
};

const weightsFrom = (length: number, highest: number): number[] =>
  Array.from({ length }, (_, index) => ((length - 1 - index) % (highest - 1)) + 2);

const hasCheckDigits = (text: string, length: number, highestWeight: number): boolean => {
  const digits = [...text.replace(/\D/g, '')].map(Number);
  if (digits.length !== length || new Set(digits).size === 1) return false;
  return [length - 2, length - 1].every(
    (place) => checkDigit(digits.slice(0, place), weightsFrom(place, highestWeight)) === digits[place],
  );
};

/**
 * Creates a validator that reports `errors` if the text is wrong. The validator accepts an empty field: use
 * `Validators.required` to refuse that.
 */
const unless =
  (isRight: (text: string) => boolean, errors: ValidationErrors): ValidatorFn =>
  ({ value }: AbstractControl) =>
    !value || isRight(String(value)) ? null : errors;

export class FormValidators {
  static readonly cpf = unless((text) => hasCheckDigits(text, 11, 12), { invalidCpf: true });
  static readonly cnpj = unless((text) => hasCheckDigits(text, 14, 9), { invalidCnpj: true });
  /** Accepts any day of the calendar since 1900, as day/month/year. */
  static readonly date = unless(
    (text) => /^\d{2}\/\d{2}\/(19|20)\d{2}$/.test(text) && isValid(parse(text, 'dd/MM/yyyy', new Date())),
    { invalidDate: true },
  );
  /** For a new address. Stricter than `Validators.email`, which accepts a domain without a dot ("ana@gmail"). */
  static readonly email = (control: AbstractControl): ValidationErrors | null =>
    Validators.email(control) ?? (Validators.pattern(ValidationPatterns.email)(control) && { email: true });
  static readonly numeric = unless((text) => /^\d+$/.test(text), { invalidNumber: true });
}
