import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  parametrosFeatureKey,
  type ParametrosState,
} from '@app/state/catalogue-customer/parametros/parametros.reducer';

class ParametrosSelectors extends BaseSelectors<ParametrosState> {
  getParametros() {
    return this.getData();
  }

  getExigeAutenticacao() {
    return this.select(({ data }) => data?.exige_autenticacao);
  }

  getMultiplosCds() {
    return this.select(({ data }) => data?.multiplos_cds);
  }

  getSelecaoCdObrigatorio() {
    return this.select(({ data }) => data?.selecao_cd_obrigatorio);
  }

  getPermitirCarrinhoAnonimo() {
    return this.select(({ data }) => data?.permitir_carrinho_anonimo);
  }

  getPinAtivo() {
    return this.select(({ data }) => data?.pin_ativo);
  }

  getLimiteTentativasPrePago() {
    return this.select(({ data }) => data?.limite_tentativas_pre_pago);
  }

  getTentativasRealizadas() {
    return this.select(({ tentativasRealizadas }) => tentativasRealizadas);
  }
}

export const parametrosSelectors = new ParametrosSelectors(parametrosFeatureKey);
