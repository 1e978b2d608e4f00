import { Pipe, type PipeTransform } from '@angular/core';

/** Replaces "{{name}}" in the text by the value of the variable `name`. Only the first "{{name}}" is replaced. */
@Pipe({ name: 'replaceVariables' })
export class ReplaceVariablesPipe implements PipeTransform {
  transform(text = '', variables: Record<string, unknown> = {}): string {
    return Object.entries(variables).reduce(
      // Pass the value as a function: in a replacement text, "$" would have a special meaning.
      (filled, [key, value]) => filled.replace(`{{${key}}}`, () => String(value)),
      text,
    );
  }
}
