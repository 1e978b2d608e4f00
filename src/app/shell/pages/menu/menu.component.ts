/*
 * Stacks the projected content in a full-width block; custom elements are inline by default.
 */
import { Component } from '@angular/core';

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
