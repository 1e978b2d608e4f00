import { BaseSelectors } from '@app/state/base/base-selectors';
import { filialFeatureKey, type FilialState } from '@app/state/catalogue-customer/filial/filial.reducer';

class FilialSelectors extends BaseSelectors<FilialState> {
  getCdPadraoId() {
    return this.select(({ data }) => data?.centro_distribuicao_padrao_id);
  }

  permitirSalvarCartao() {
    return this.select(({ data }) => Boolean(data?.permitir_cofre_cartoes));
  }

  exibePrecoOriginal() {
    return this.select(({ data }) => Boolean(data?.exibe_preco_original));
  }

  permitirBandeiraAutomatica() {
    return this.select(({ data }) => Boolean(data?.permitir_bandeira_automatica));
  }
}

export const filialSelectors = new FilialSelectors(filialFeatureKey);
