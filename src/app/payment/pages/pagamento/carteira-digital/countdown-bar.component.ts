/*
 * Draws a bar that shrinks as time runs out, with an optional text above it. It runs no timer of
 * its own: the parent must keep passing a lower `timeLeft`, from which both the text and the width
 * follow.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';

@Component({
  selector: 'qor-countdown-bar',
  template: `
    @if (showText()) {
      <small role="timer">
        {{ timeLeft() > 0 ? 'Termina em ' + getRemainingTime() : 'Tempo de espera esgotado' }}
      </small>
    }
    <div class="trilho"><div [style.width.%]="largura()"></div></div>
  `,
  styles: `
    :host {
      display: block;
      text-align: center;
    }

    .trilho {
      height: 4px;
      margin-top: 0.5rem;
      border-radius: 2px;
      background: var(--qor-color-fourth-default-main);

      div {
        height: 100%;
        border-radius: inherit;
        background: var(--qor-color-primary-main);
        transition: width 1s linear;
      }
    }
  `,
})
export class CountdownBarComponent {
  /** `timeTotal` and `timeLeft` are in seconds. */
  readonly timeTotal = input.required<number>();
  readonly timeLeft = input.required<number>();
  readonly showText = input(true, { transform: booleanAttribute });

  /**
   * With 30 of 120 seconds left, the width is 25%. A negative `timeLeft` gives 0.
   */
  protected readonly largura = computed(() => Math.max(0, (100 * this.timeLeft()) / this.timeTotal()));

  /**
   * 125 seconds give "2min 5seg".
   */
  getRemainingTime(): string {
    return `${Math.floor(this.timeLeft() / 60)}min ${this.timeLeft() % 60}seg`;
  }
}
