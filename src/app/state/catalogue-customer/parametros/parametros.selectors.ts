/*
 * Reads single parameters out of the state that the reducer keeps. Until the parameters have
 * loaded, `data` is null and the selectors for its fields give undefined, which the facade filters
 * out of most of its streams.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  parametrosFeatureKey,
  type ParametrosState,
} from '@app/state/catalogue-customer/parametros/parametros.reducer';

class ParametrosSelectors extends BaseSelectors<ParametrosState> {
  readonly getParametros = this.getData;
  readonly getExigeAutenticacao = this.select(({ data }) => data?.exige_autenticacao);
  readonly getMultiplosCds = this.select(({ data }) => data?.multiplos_cds);
  readonly getSelecaoCdObrigatorio = this.select(({ data }) => data?.selecao_cd_obrigatorio);
  readonly getPermitirCarrinhoAnonimo = this.select(({ data }) => data?.permitir_carrinho_anonimo);
  readonly getPinAtivo = this.select(({ data }) => data?.pin_ativo);
  readonly getLimiteTentativasPrePago = this.select(({ data }) => data?.limite_tentativas_pre_pago);
  /**
   * Comes from beside `data`, so it can have a value before the parameters are loaded.
   */
  readonly getTentativasRealizadas = this.select(({ tentativasRealizadas }) => tentativasRealizadas);
}

export const parametrosSelectors = new ParametrosSelectors(parametrosFeatureKey);
