import { Component } from '@angular/core';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';

/** Stands where a page is still to be built. */
@Component({
  selector: 'qor-stub-page',
  imports: [EmptyModule],
  template: `<div class="qor-page-content"><qor-empty title="Página em construção" /></div>`,
  styles: `
    .qor-page-content {
      display: grid;
      height: 100%;
      place-content: center;
    }
  `,
})
export class StubPageComponent {}
