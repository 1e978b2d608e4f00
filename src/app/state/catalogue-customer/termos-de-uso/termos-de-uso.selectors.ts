/*
 * Derives from the slice for the terms of use whether it is busy, known or waiting for approval.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import {
  termosDeUsoFeatureKey,
  type TermosDeUsoState,
} from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.reducer';

class TermosDeUsoSelectors extends BaseSelectors<TermosDeUsoState> {
  readonly isOcupado = this.select(({ aprovando, status }) => aprovando || status === RequestStatus.LOADING);
  /**
   * Null data with `SUCCESS` means that the store has no terms, which counts as known. Terms read
   * earlier stay known during another read.
   */
  readonly isConhecido = this.select(({ data, status }) => data !== null || status === RequestStatus.SUCCESS);
  readonly getAprovacaoPendente = this.select(({ aprovacaoPendente }) => aprovacaoPendente);
}

export const termosDeUsoSelectors = new TermosDeUsoSelectors(termosDeUsoFeatureKey);
