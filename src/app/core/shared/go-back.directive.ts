import { Directive, HostAttributeToken, inject } from '@angular/core';
import { GoBackService } from '@app/core/device/go-back.service';

/** The bare attribute turns an element into a back button. Where `(goBack)` binds a widget's output, it does nothing. */
@Directive({
  // eslint-disable-next-line @angular-eslint/directive-selector -- the name that the screens use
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
