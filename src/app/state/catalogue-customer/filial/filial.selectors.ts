/*
 * Reads the `filial` feature state and derives two yes-or-no permissions from it.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { filialFeatureKey, type FilialState } from '@app/state/catalogue-customer/filial/filial.reducer';

class FilialSelectors extends BaseSelectors<FilialState> {
  /**
   * `Boolean` turns null `data` or a missing flag into false.
   */
  readonly permitirSalvarCartao = this.select(({ data }) => Boolean(data?.permitir_cofre_cartoes));
  readonly permitirBandeiraAutomatica = this.select(({ data }) => Boolean(data?.permitir_bandeira_automatica));
}

export const filialSelectors = new FilialSelectors(filialFeatureKey);
