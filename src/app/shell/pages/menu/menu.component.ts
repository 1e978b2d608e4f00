import { Component } from '@angular/core';

/** A block of menu rows. */
@Component({
  selector: 'qor-menu',
  template: `<div class="qor-menu"><ng-content /></div>`,
  styles: `
    :host,
    .qor-menu {
      display: block;
      width: 100%;
    }
  `,
})
export class MenuComponent {}
