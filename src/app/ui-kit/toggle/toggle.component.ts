import { booleanAttribute, Component, input, linkedSignal, output } from '@angular/core';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/** A switch for "on" and "off". The page projects the label into the switch. */
@Component({
  selector: 'qor-toggle',
  imports: [RippleModule],
  templateUrl: './toggle.component.html',
  styleUrl: './toggle.component.scss',
})
export class ToggleComponent {
  readonly checked = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly isDesktopView = input(false, { transform: booleanAttribute });

  // eslint-disable-next-line @angular-eslint/no-output-native -- the name that the pages use; no element inside raises a native "toggle" event
  readonly toggle = output<boolean>();

  /** The shown state. It changes as soon as the customer presses, even if the page doesn't change `checked`. */
  protected readonly on = linkedSignal(this.checked);

  protected change(): void {
    this.on.update((on) => !on);
    this.toggle.emit(this.on());
  }
}
