import { BaseSelectors } from '@app/state/base/base-selectors';
import { filialFeatureKey, type FilialState } from '@app/state/catalogue-customer/filial/filial.reducer';

class FilialSelectors extends BaseSelectors<FilialState> {
  permitirSalvarCartao() {
    return this.select(({ data }) => Boolean(data?.permitir_cofre_cartoes));
  }

  permitirBandeiraAutomatica() {
    return this.select(({ data }) => Boolean(data?.permitir_bandeira_automatica));
  }
}

export const filialSelectors = new FilialSelectors(filialFeatureKey);
