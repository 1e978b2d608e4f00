import { linhaDeEndereco } from '@app/core/shared/linha-de-endereco';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { cepFeatureKey, type CepState } from '@app/state/cart-checkout/cep/cep.reducer';

class CepSelectors extends BaseSelectors<CepState> {
  cep() {
    return this.select(({ data }) => data.cep);
  }

  solicitacaoDeCepEnviada() {
    return this.select(({ data }) => data.solicitacaoDeCepEnviada);
  }

  /** A CEP of a whole district has no street: the CEP itself stands in its place. */
  enderecoDoCepFormatado() {
    return this.select(({ data: { enderecoDoCep: endereco } }) =>
      endereco
        ? linhaDeEndereco`${endereco.logradouro || endereco.cep} - ${endereco.bairro} - ${endereco.cidade}/${endereco.sigla}`
        : '',
    );
  }
}

export const cepSelectors = new CepSelectors(cepFeatureKey);
