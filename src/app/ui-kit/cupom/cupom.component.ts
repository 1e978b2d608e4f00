import {
  booleanAttribute,
  Component,
  EventEmitter,
  inject,
  Input,
  input,
  type OnChanges,
  Output,
  signal,
  type SimpleChanges,
} from '@angular/core';
import { isValid } from 'date-fns';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';
import { ExpiredDueDatePipe } from '@app/ui-kit/cupom/expired-due-date.pipe';
import { ProgressBarComponent } from '@app/ui-kit/cupom/progress-bar.component';
import { TimeToEndPipe } from '@app/ui-kit/cupom/time-to-end.pipe';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/** A credit coupon. The page projects the coupon's text into the widget. */
@Component({
  selector: 'qor-cupom',
  imports: [CheckboxModule, ExpiredDueDatePipe, ProgressBarComponent, RippleModule, TimeToEndPipe],
  templateUrl: './cupom.component.html',
  styleUrl: './cupom.component.scss',
})
export class CupomComponent implements OnChanges {
  readonly created = input(new Date());
  /** Absent if the coupon doesn't expire. */
  readonly validade = input<Date | null>();
  readonly clickable = input(false, { transform: booleanAttribute });
  readonly eUnico = input(true, { transform: booleanAttribute });
  readonly showCheckIcon = input(true, { transform: booleanAttribute });
  readonly showProgressBar = input(true, { transform: booleanAttribute });
  /**
   * Shows the expiry date instead of the remaining hours, unless less than a day is left. Phones always do this, even
   * if `exibirData` is false.
   */
  readonly exibirData = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });

  @Output() readonly changed = new EventEmitter<boolean>();

  protected readonly isDesktop = inject(LayoutUtilsService).isDesktop();
  private readonly isChecked = signal(false);
  /** `changed` must not be emitted for the first value of `checked`, because the page itself has set this value. */
  private firstChange = true;

  get checked(): boolean {
    return this.isChecked();
  }
  @Input({ transform: booleanAttribute }) set checked(checked: boolean) {
    if (checked === this.checked || this.disabled()) return;
    this.isChecked.set(checked);
    if (!this.firstChange) this.changed.emit(checked);
    this.firstChange = false;
  }

  get progressValue(): number {
    const [start, end] = [this.created(), this.validade()];
    if (!end || !isValid(start) || !isValid(end)) return 100;
    return (Date.now() - start.getTime()) / (end.getTime() - start.getTime());
  }

  ngOnChanges({ checked }: SimpleChanges): void {
    if (checked) this.firstChange = checked.firstChange;
  }

  protected handleClick(): void {
    this.firstChange = false;
    this.checked = !this.checked;
  }
}
