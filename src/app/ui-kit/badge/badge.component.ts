import { Component, computed, input } from '@angular/core';

/** A small counter at the top of the surrounding element, which needs `position: relative`. */
@Component({
  selector: 'qor-badge',
  template: `<span [class]="classes()">{{ formattedNumber() }}</span>`,
  styleUrl: './badge.component.scss',
})
export class BadgeComponent {
  readonly number = input<string | null | undefined>('00');
  readonly position = input('center');

  protected readonly formattedNumber = computed(() => (this.number() || '00').padStart(2, '0'));
  protected readonly classes = computed(() => `qor-badge qor-badge-top qor-badge-${this.position()}`);
}
