import { Pipe, type PipeTransform } from '@angular/core';

/** Impure: the answer changes with the clock. */
@Pipe({ name: 'expiredDueDate', pure: false })
export class ExpiredDueDatePipe implements PipeTransform {
  transform(date: Date | null | undefined): boolean {
    return Boolean(date && date.getTime() < Date.now());
  }
}
