import { Pipe, type PipeTransform } from '@angular/core';

/** Replaces the first "{{key}}" in the text by the variable's value. */
@Pipe({ name: 'replaceVariables' })
export class ReplaceVariablesPipe implements PipeTransform {
  transform(text = '', variables: Record<string, unknown> = {}): string {
    return Object.entries(variables).reduce(
      // Pass a function instead of a text, in which "$" would have a special meaning.
      (filled, [key, value]) => filled.replace(`{{${key}}}`, () => String(value)),
      text,
    );
  }
}
