/*
 * Shows a titled text as a modal dialog over the page. `open` is the state that its parts share:
 * the host's class and Escape key, the overlay register and the dialog behaviour all use this one
 * signal.
 */
import { Component, type ElementRef, input, model, viewChild } from '@angular/core';
import { actAsDialog } from '@app/core/overlays/act-as-dialog';
import { OpenOverlays } from '@app/core/overlays/open-overlays';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** A long text that covers the whole page. */
@Component({
  selector: 'qor-page',
  imports: [ButtonsModule, ScreenTitleModule],
  templateUrl: './page.component.html',
  styleUrl: './page.component.scss',
  host: {
    '[attr.title]': 'null', // otherwise the browser shows `title` as a tooltip
    role: 'dialog',
    'aria-modal': 'true',
    '[attr.aria-label]': 'title()',
    '[class.open]': 'open()',
    '(keydown.escape)': 'open.set(false)',
  },
})
export class PageComponent {
  readonly open = model(false);
  readonly title = input('');
  /** HTML, which Angular sanitises. */
  readonly text = input('');

  /**
   * Undefined while the template shows no element named `content`.
   */
  private readonly content = viewChild<ElementRef<HTMLElement>>('content');

  constructor() {
    // The callback closes through the same signal as Escape.
    OpenOverlays.register(this.open, () => this.open.set(false));
    actAsDialog(this.open, this.content);
  }
}
