/*
 * Turns a step number into the geometry of an SVG-like ring: `size` sets the radius, the radius
 * the circumference, and `share` the part of it left empty as `offset`. All of it is computed from
 * the inputs.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';

/** A ring around the projected text. The filled part of the ring shows how many of `maxValue` steps are completed. */
@Component({
  selector: 'qor-progress-circle',
  templateUrl: './progress-circle.component.html',
  styleUrl: './progress-circle.component.scss',
  host: { '[class]': '"colors-" + colorScheme()' },
})
export class ProgressCircleComponent {
  readonly size = input<'large' | 'small'>('large');
  readonly maxValue = input(100);
  readonly currentValue = input(0);
  readonly showIconCompleted = input(false, { transform: booleanAttribute });
  readonly colorScheme = input<'default' | 'primary' | 'success'>('default');
  readonly circleProgressIsDesktop = input(false, { transform: booleanAttribute });

  protected readonly radius = computed(() => (this.size() === 'large' ? 27 : 23));
  protected readonly centre = computed(() => this.radius() + 2);
  protected readonly circumference = computed(() => 2 * Math.PI * this.radius());
  /**
   * Being on the last step isn't enough: with `maxValue` 4, the ring is finished from 5.
   */
  protected readonly finished = computed(() => this.currentValue() > this.maxValue());
  protected readonly offset = computed(() => this.circumference() * (1 - this.share()));

  private readonly share = computed(() => {
    if (this.finished()) return 1;
    // The current step doesn't count as completed: step 3 of 4 gives (3 - 1) / 4 = 0.5, so
    // `offset` is half the circumference.
    return this.currentValue() > 1 ? (this.currentValue() - 1) / this.maxValue() : 0;
  });
}
