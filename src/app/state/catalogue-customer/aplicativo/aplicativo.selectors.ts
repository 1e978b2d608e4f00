/*
 * Adds `emRevisao` to the inherited selectors; it is false until a record has loaded and whenever
 * the record has no `revisao`.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  aplicativoFeatureKey,
  type AplicativoState,
} from '@app/state/catalogue-customer/aplicativo/aplicativo.reducer';

class AplicativoSelectors extends BaseSelectors<AplicativoState> {
  readonly emRevisao = this.select(({ data }) => Boolean(data?.revisao));
}

export const aplicativoSelectors = new AplicativoSelectors(aplicativoFeatureKey);
