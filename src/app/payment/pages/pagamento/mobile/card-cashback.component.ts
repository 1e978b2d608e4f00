/*
 * Gives the cashback logic of `CashbackBaseDirective` a template and styles for the phone's
 * payment page, and adds only a money formatter.
 */
import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { CashbackBaseDirective } from '@app/checkout/cards/cobranca/cashback/cashback-base.directive';
import { PageModule } from '@app/core/overlays/page.module';
import { DinheiroDirective } from '@app/core/shared/forms/entrada-dinheiro';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CardModule } from '@app/ui-kit/card/card.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { ToggleModule } from '@app/ui-kit/toggle/toggle.module';

/**
 * Inputs and outputs declared in a base directive are inherited, but `imports` aren't: whatever
 * the template uses must be listed here.
 */
@Component({
  selector: 'qor-card-cashback',
  imports: [ButtonsModule, CardModule, DinheiroDirective, FieldModule, PageModule, ReactiveFormsModule, ToggleModule],
  templateUrl: './card-cashback.component.html',
  styleUrl: './cards.scss',
})
export class CardCashbackComponent extends CashbackBaseDirective {
  /**
   * A template reaches only members of its class, so the imported function needs this field.
   */
  protected readonly dinheiro = dinheiro;
}
