import {
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  untracked,
} from '@angular/core';

/** Counts seconds down, beside a bar that shrinks with them. */
@Component({
  selector: 'qor-countdown-bar',
  template: `
    @if (showText()) {
      <small role="timer">
        {{ segundos() > 0 ? 'Termina em ' + getRemainingTime() : 'Tempo de espera esgotado' }}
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
  readonly timeTotal = input.required<number>();
  readonly timeLeft = input.required<number>();
  readonly showText = input(true, { transform: booleanAttribute });

  readonly finished = output();
  readonly decreased = output();

  protected readonly segundos = linkedSignal(this.timeLeft);
  protected readonly largura = computed(() => Math.max(0, (100 * this.segundos()) / this.timeTotal()));
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    effect(() => {
      this.timeLeft();
      clearTimeout(this.timer);
      untracked(() => this.passo());
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  getRemainingTime(): string {
    return `${Math.floor(this.segundos() / 60)}min ${this.segundos() % 60}seg`;
  }

  private passo(): void {
    if (this.segundos() <= 0) return this.finished.emit();
    this.timer = setTimeout(() => {
      this.segundos.update((segundos) => segundos - 1);
      this.decreased.emit();
      this.passo();
    }, 1000);
  }
}
