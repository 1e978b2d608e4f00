import { Pipe, type PipeTransform } from '@angular/core';

/** Fills in the first "{{key}}" of each variable. */
@Pipe({ name: 'replaceVariables' })
export class ReplaceVariablesPipe implements PipeTransform {
  transform(text = '', variables: Record<string, unknown> = {}): string {
    return Object.entries(variables).reduce(
      // A function, because "$" has a special meaning in a replacement text.
      (filled, [key, value]) => filled.replace(`{{${key}}}`, () => String(value)),
      text,
    );
  }
}
