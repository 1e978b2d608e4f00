import { Component, inject } from '@angular/core';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';

/** A page's heading where its bar, which has it on a phone, isn't shown. */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- a real heading
  selector: 'h1[qorWideTitle]',
  template: '<ng-content />',
  styles: `
    :host {
      font-size: 1.25rem;
      font-weight: 700;
    }
  `,
  host: { '[hidden]': 'isMobile' },
})
export class WideTitleComponent {
  protected readonly isMobile = inject(LayoutUtilsService).isMobile();
}
