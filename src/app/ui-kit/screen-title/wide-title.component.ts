import { NgTemplateOutlet } from '@angular/common';
import { Component, input } from '@angular/core';
import { type ScreenTitleComponent } from '@app/ui-kit/screen-title/screen-title.component';

/** Shows the title and the buttons of a page's title bar on wide screens, where the bar itself is hidden. */
@Component({
  selector: 'qor-wide-title',
  imports: [NgTemplateOutlet],
  template: `
    @if (!bar().shouldVisible()) {
      <ng-container [ngTemplateOutlet]="bar().start()" />
      <h1>{{ bar().title() }}</h1>
      <ng-container [ngTemplateOutlet]="bar().end()" />
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      font-size: 1.25rem;
      font-weight: 700;
      gap: 0.75rem;
    }

    :host([hidden]) {
      display: none;
    }

    h1 {
      min-width: 0;
      flex: 1;
      overflow-wrap: anywhere;
    }
  `,
  host: { '[hidden]': 'bar().shouldVisible()' },
})
export class WideTitleComponent {
  readonly bar = input.required<ScreenTitleComponent>();
}
