import { Component, computed, input, output } from '@angular/core';

export type MessageType = 'info' | 'error' | 'success';
export type MessagePosition = 'top' | 'bottom' | 'neutral';

/** The bar of a toast. A page may also place it in its flow, as a notice, with the position "neutral". */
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

  /** Otherwise a press goes to what lies beneath: the next "+", say, or the way back. */
  readonly pressable = input(false);

  readonly messageClick = output();

  protected readonly hostClass = computed(() => `type-${this.type()} position-${this.position()}`);
  /** The first one has its place from the class. */
  protected readonly offset = computed(() => (this.totalOpenMessages() ? 25 + 50 * this.totalOpenMessages() : null));

  protected click(event: Event): void {
    event.preventDefault();
    this.messageClick.emit();
  }
}
