import { Pipe, type PipeTransform } from '@angular/core';

/** Impure, because the result changes as time passes. */
@Pipe({ name: 'expiredDueDate', pure: false })
export class ExpiredDueDatePipe implements PipeTransform {
  transform(date: Date | null | undefined): boolean {
    return Boolean(date && date.getTime() < Date.now());
  }
}
