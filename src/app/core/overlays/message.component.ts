import { Component, computed, input, output } from '@angular/core';

export type MessageType = 'info' | 'error' | 'success';
export type MessagePosition = 'top' | 'bottom' | 'neutral';

/** A toast. With the position "neutral", a page can also use it as a notice among its contents. */
@Component({
  selector: 'qor-message',
  template: `
    <span class="icon" aria-hidden="true"><i [class]="icon()"></i></span>
    <span class="text"><ng-content /></span>
  `,
  styleUrl: './message.component.scss',
  host: {
    '[attr.role]': "type() === 'error' ? 'alert' : 'status'",
    '[class]': 'hostClass()',
    '[class.pressable]': 'pressable()',
    '[style.top.px]': "position() === 'top' ? offset() : null",
    '[style.bottom.px]': "position() === 'bottom' ? offset() : null",
    '(click)': 'click($event)',
  },
})
export class MessageComponent {
  readonly type = input<MessageType>('info');
  /** Class of the icon font's glyph. */
  readonly icon = input('');
  readonly position = input<MessagePosition>('top');
  /** Place in the stack, counted from the edge. */
  readonly totalOpenMessages = input(0);

  /** If false, a press goes through the toast to the page beneath. */
  readonly pressable = input(false);

  readonly messageClick = output();

  protected readonly hostClass = computed(() => `type-${this.type()} position-${this.position()}`);
  /** Null for the first toast: the style sheet places it. */
  protected readonly offset = computed(() => (this.totalOpenMessages() ? 25 + 50 * this.totalOpenMessages() : null));

  protected click(event: Event): void {
    event.preventDefault();
    this.messageClick.emit();
  }
}
