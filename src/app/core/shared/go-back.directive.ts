import { Directive, HostAttributeToken, inject } from '@angular/core';
import { GoBackService } from '@app/core/navigation/go-back.service';

/**
 * Makes an element with the attribute `goBack` a back button. The selector also matches components that have an output
 * `(goBack)`: on these, the directive does nothing.
 */
@Directive({
  // eslint-disable-next-line @angular-eslint/directive-selector -- the templates use this name
  selector: '[goBack]',
  host: { '(click)': 'back($event)' },
})
export class GoBackDirective {
  private readonly goBackService = inject(GoBackService);
  private readonly isBare = inject(new HostAttributeToken('goBack'), { optional: true }) !== null;

  protected back(event: Event): void {
    if (!this.isBare) return;
    event.preventDefault();
    this.goBackService.stepBack();
  }
}
