/*
 * Offers the fields of the store state as selectors, bound to the feature key under which the
 * reducer is registered.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  centroDistribuicaoFeatureKey,
  type CentroDistribuicaoState,
} from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.reducer';

class CentroDistribuicaoSelectors extends BaseSelectors<CentroDistribuicaoState> {
  readonly getCentrosDistribuicao = this.select(({ data }) => data.cds);
  readonly getCdSelecionado = this.select(({ data }) => data.cdSelecionado);
  readonly getDestino = this.select(({ data }) => data.destino);
  /**
   * Concerns the selected store and is false while none is selected; `possuiLojaAutonoma` concerns
   * the branch.
   */
  readonly isLojaAutonoma = this.select(({ data }) => Boolean(data.cdSelecionado?.loja_autonoma));
  readonly isConfirmado = this.select(({ data }) => data.cdConfirmado);
  readonly possuiLojaAutonoma = this.select(({ data }) => data.possuiLojaAutonoma);
}

/**
 * One shared instance, so its users share the same selectors.
 */
export const centroDistribuicaoSelectors = new CentroDistribuicaoSelectors(centroDistribuicaoFeatureKey);
