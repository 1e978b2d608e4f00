import { Pipe, type PipeTransform } from '@angular/core';
import { type ValidationErrors } from '@angular/forms';

type Errors =
  | ValidationErrors
  | { readonly errors: ValidationErrors | null }
  | { readonly control: { readonly errors: ValidationErrors | null } };

const errorsOf = (source: Errors): ValidationErrors | null => {
  if ('control' in source && source.control && typeof source.control === 'object') return errorsOf(source.control);
  return 'errors' in source ? (source['errors'] as ValidationErrors | null) : source;
};

/**
 * Returns the text for each error of a form control. If `messages` has no text for an error, returns an empty text for
 * that error.
 */
@Pipe({ name: 'validationMessages' })
export class ValidationMessagesPipe implements PipeTransform {
  transform(source: Errors | null | undefined, messages: Record<string, string>): string[] {
    return Object.entries((source && errorsOf(source)) ?? {})
      .filter(([, value]) => value != null && value !== false)
      .map(([key]) => messages[key] ?? '');
  }
}
