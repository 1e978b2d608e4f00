import { NgTemplateOutlet } from '@angular/common';
import { Component, input } from '@angular/core';
import { type ScreenTitleComponent } from '@app/ui-kit/screen-title/screen-title.component';

/** A page's heading where its bar isn't shown: the bar's title, between the bar's own buttons. */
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
