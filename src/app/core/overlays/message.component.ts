import { Component, computed, input, output } from '@angular/core';

export type MessageType = 'info' | 'error' | 'success';
export type MessagePosition = 'top' | 'bottom' | 'neutral';

/** A toast. With the position "neutral", a page can use it as a notice within its content. */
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
  /** The icon's class, such as "icon-check". */
  readonly icon = input('');
  readonly position = input<MessagePosition>('top');
  /** How many steps of 50 px the toast is away from the edge, to leave room for earlier toasts. */
  readonly totalOpenMessages = input(0);

  /** If false, a press goes through the toast to the page beneath. */
  readonly pressable = input(false);

  readonly messageClick = output();

  protected readonly hostClass = computed(() => `type-${this.type()} position-${this.position()}`);
  /** The distance from the edge in px; null for the first toast, which the style sheet places. */
  protected readonly offset = computed(() => (this.totalOpenMessages() ? 25 + 50 * this.totalOpenMessages() : null));

  protected click(event: Event): void {
    event.preventDefault();
    this.messageClick.emit();
  }
}
