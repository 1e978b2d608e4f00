/*
 * Adds the selection and its total value to the selectors inherited from `BaseSelectors`.
 */
import { sumBy } from 'es-toolkit';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { cupomFeatureKey, type CupomState } from '@app/state/cart-checkout/cupons/cupom.reducer';

class CupomSelectors extends BaseSelectors<CupomState> {
  readonly getCuponsSelecionados = this.select(({ selecionados }) => selecionados);
  /**
   * Coupons worth 10 and 5 give 15; an empty selection gives 0.
   */
  readonly getTotalCupons = this.select(({ selecionados }) => sumBy(selecionados, ({ valor }) => valor));
}

export const cupomSelectors = new CupomSelectors(cupomFeatureKey);
