/*
 * Offers the data of the slice under the name `getCompra`. It is null until a purchase has been
 * read.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  trocaDevolucaoFeatureKey,
  type TrocaDevolucaoState,
} from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.reducer';

class TrocaDevolucaoSelectors extends BaseSelectors<TrocaDevolucaoState> {
  readonly getCompra = this.getData;
}

export const trocaDevolucaoSelectors = new TrocaDevolucaoSelectors(trocaDevolucaoFeatureKey);
