import { Component, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { ImagesPath } from '@app/core/environment/tokens';
import { StepStatus } from '@app/core/models/tabelas/step-status';
import { ImageModule } from '@app/ui-kit/image/image.module';

export interface StepDesktop {
  /** The page that a press on the step opens. If empty, the current page stays open. */
  link: string;
  title: string;
  status: StepStatus;
}

/** The bar with the steps of a purchase, above the checkout pages on wide screens. */
@Component({
  selector: 'qor-stepper-desktop',
  imports: [ImageModule, RouterLink],
  templateUrl: './stepper-desktop.component.html',
  styleUrl: './stepper-desktop.component.scss',
})
export class StepperDesktopComponent {
  readonly logoSrc = input<string | null>();
  readonly fallbackImageUrl = input<string | null>();
  readonly steps = input<readonly StepDesktop[]>([]);
  readonly url_google = input<string | null>();

  protected readonly StepStatus = StepStatus;
  protected readonly seal = `${inject(ImagesPath)}selo-google-safe.png`;
}
