/*
 * True if exactly one option is enabled; a missing `disabled` counts as enabled, and an empty list
 * gives false.
 */
import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'isOnlyOneEnable' })
export class IsOnlyOneEnablePipe implements PipeTransform {
  transform(options: readonly { disabled?: boolean }[]): boolean {
    return options.filter(({ disabled }) => !disabled).length === 1;
  }
}
