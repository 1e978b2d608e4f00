import { Location } from '@angular/common';
import { Directive, inject } from '@angular/core';

/** Turns an element into a back button. The stepper page has an output of that name, which is none. */
@Directive({
  // eslint-disable-next-line @angular-eslint/directive-selector -- the name that the screens use
  selector: '[goBack]:not(qor-stepper-page)',
  host: { '(click)': 'back($event)' },
})
export class GoBackDirective {
  private readonly location = inject(Location);

  protected back(event: Event): void {
    event.preventDefault();
    this.location.back();
  }
}
