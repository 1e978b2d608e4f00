/*
 * Prepares what the wide-screen cashback card shows: the balance, the time it was read, the amount
 * in use and whether the entry field is open. The state and the actions come from the base class;
 * the signals here only derive from it.
 */
import { Component, computed } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { format } from 'date-fns';
import { CashbackBaseDirective } from '@app/checkout/cards/cobranca/cashback/cashback-base.directive';
import { DinheiroDirective } from '@app/core/shared/forms/entrada-dinheiro';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CardModule } from '@app/ui-kit/card/card.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { ToggleModule } from '@app/ui-kit/toggle/toggle.module';

@Component({
  selector: 'qor-card-cashback-desktop',
  imports: [ButtonsModule, CardModule, DinheiroDirective, FieldModule, ReactiveFormsModule, ToggleModule],
  templateUrl: './card-cashback-desktop.component.html',
  styleUrl: './card-cashback-desktop.component.scss',
})
export class CardCashbackDesktopComponent extends CashbackBaseDirective {
  protected readonly saldo = computed(() => dinheiro(this.saldoCashback() || 0));
  /**
   * 24-hour clock without a leading zero, such as 9:05.
   */
  protected readonly hora = computed(() => format(this.date(), 'H:mm'));
  /**
   * Empty when there is no amount or the card isn't editable.
   */
  protected readonly emUso = computed(() =>
    this.editable() && this.valorCashback() ? dinheiro(this.valorCashback()) : '',
  );
  /**
   * Accepting an amount closes the field, since it sets `isToggleEnabled` to false. With an amount
   * in use, the field opens only while the customer edits it.
   */
  protected readonly entrada = computed(
    () =>
      this.editable() &&
      this.checkedCashback() &&
      this.isToggleEnabled() &&
      (!this.valorCashback() || this.showInput()),
  );
}
