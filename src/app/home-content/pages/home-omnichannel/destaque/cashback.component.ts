/*
 * Shows a cashback balance and a time of day on a card that can be pressed. The inputs take a
 * plain number and a Date; two computed values format them, and the template prints the resulting
 * strings. A press is emitted as `cardClick`, so the parent chooses the destination. The
 * placeholder shares the class `card` with the button, and with it the minimum height, which keeps
 * the sections below from moving when the balance arrives.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { format } from 'date-fns';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-cashback',
  imports: [RippleModule, SkeletonModule],
  template: `
    @if (isLoading()) {
      <div class="card qor-border">
        <div class="linhas">
          <ng-container *qorSkeleton="true; width: '110px'; height: '24px'" />
          <ng-container *qorSkeleton="true; width: '145px'; height: '12px'" />
        </div>
        <ng-container *qorSkeleton="true; width: '100px'; height: '20px'" />
      </div>
    } @else {
      <button type="button" class="card" qorRipple rippleColor="color-primary-contrast" (click)="cardClick.emit()">
        <span>
          <span class="titulo"><i class="icon-cashback" aria-hidden="true"></i>Cashback</span>
          <span class="text-xs">Atualizado às {{ hora() }}</span>
        </span>
        <span class="valor">{{ valor() }}<i class="icon-chevron_right" aria-hidden="true"></i></span>
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
      max-width: 50rem;
      margin: 0 auto 1.5rem;
      padding: 0 0.938rem;
    }

    .card {
      display: flex;
      width: 100%;
      min-height: 4.5rem;
      align-items: center;
      justify-content: space-between;
      padding: 0.75rem 1rem;
      gap: 1rem;
    }

    .linhas {
      display: grid;
      gap: 0.5rem;
    }

    button {
      border-radius: 5px;
      background: var(--qor-color-primary-main);
      color: var(--qor-color-primary-contrast);
    }

    .titulo,
    .valor {
      display: flex;
      align-items: center;
      font-weight: 700;
      gap: 0.375rem;
    }

    .valor {
      white-space: nowrap;
    }

    i {
      font-size: 1.5rem;
      font-weight: 400;
    }
  `,
})
export class CashbackComponent {
  /**
   * Zero is drawn like any other balance. Whether the card should appear at all is up to the
   * parent.
   */
  readonly value = input(0);
  /** The time at which the balance was read. */
  readonly date = input(new Date());
  readonly isLoading = input(false, { transform: booleanAttribute });

  readonly cardClick = output();

  /**
   * Uses the 24-hour clock in the device's time zone, without a leading zero for the hour: 9:05 or
   * 0:07. The date must be valid, since `format` throws a RangeError otherwise.
   */
  protected readonly hora = computed(() => format(this.date(), 'H:mm'));
  protected readonly valor = computed(() => dinheiro(this.value()));
}
