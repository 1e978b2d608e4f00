import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import {
  trocaDevolucaoFeatureKey,
  type TrocaDevolucaoState,
} from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.reducer';

class TrocaDevolucaoSelectors extends BaseSelectors<TrocaDevolucaoState> {
  readonly getCompra = this.getData;
  readonly getFinished = this.select(({ status }) => status === RequestStatus.FINISHED);
}

export const trocaDevolucaoSelectors = new TrocaDevolucaoSelectors(trocaDevolucaoFeatureKey);
