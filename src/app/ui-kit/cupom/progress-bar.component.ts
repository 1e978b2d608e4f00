import { Component, computed, input } from '@angular/core';

@Component({
  selector: 'qor-progress-bar',
  template: `<div class="fill" [style.transform]="'scaleX(' + share() + ')'"></div>`,
  styleUrl: './progress-bar.component.scss',
})
export class ProgressBarComponent {
  /** The filled part of the bar, from 0 to 1. */
  readonly value = input(0);

  protected readonly share = computed(() => Math.min(1, Math.max(0, this.value())));
}
