/*
 * Shows a progress circle with a text such as "1 de 3", and beside it the texts that the parent
 * places inside the element. The parent marks these with the attributes `title` and `sub-title`;
 * content with neither isn't shown. The component only displays its inputs and never changes the
 * step.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { ProgressCircleModule } from '@app/ui-kit/progress-circle/progress-circle.module';

/**
 * The projected texts belong to the parent's template, so scoped styles don't reach them without
 * `::ng-deep`.
 */
@Component({
  selector: 'qor-stepper',
  imports: [ProgressCircleModule],
  template: `
    <div [class]="'qor-stepper ' + (style() ?? '')">
      @if (showProgress()) {
        <qor-progress-circle showIconCompleted [maxValue]="steppers()" [currentValue]="step()">
          {{ step() }} de {{ steppers() }}
        </qor-progress-circle>
      }
      <div class="texts">
        <ng-content select="[title]" />
        <ng-content select="[sub-title]" />
      </div>
    </div>
  `,
  styles: `
    .qor-stepper {
      display: flex;
      align-items: center;
      gap: 0.75rem;
    }

    .qor-stepper-validacao-celular {
      justify-content: center;
      gap: 0;
      text-align: center;

      .texts ::ng-deep > * {
        font-size: 1rem;
        font-weight: 400;
      }
    }
  `,
})
export class StepperComponent {
  /** The number of steps. */
  readonly steppers = input(3);
  /**
   * Counted from 1 and shown as given: nothing here keeps it within `steppers`.
   */
  readonly step = input(1);
  readonly showProgress = input(true, { transform: booleanAttribute });
  /**
   * CSS class names for the outer element, not inline styles.
   */
  readonly style = input<string>();
}
