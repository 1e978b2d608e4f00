import { createSelector } from '@ngrx/store';
import { type Endereco } from '@app/core/models/endereco';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import { enderecoFeatureKey, type EnderecoState } from '@app/state/cart-checkout/endereco/endereco.reducer';

class EnderecoSelectors extends BaseSelectors<EnderecoState> {
  getAllEnderecosArray() {
    return this.select(({ data }) => data.enderecos);
  }

  getEnderecosLidos() {
    return this.select(({ data }) => (data.lidos ? data.enderecos : null));
  }

  isNaoLidos() {
    return this.select(({ data }) => data.lidos === false && !data.enderecos.length);
  }

  getAllEnderecosEntregaArray() {
    return this.select(({ data }) => data.enderecosEntrega);
  }

  getEnderecosEntregaLidos() {
    return this.select(({ data, status }) =>
      data.entregaLidos && status !== RequestStatus.LOADING ? data.enderecosEntrega : null,
    );
  }

  isEntregaNaoLidos() {
    return this.select(({ data }) => data.entregaLidos === false && !data.enderecosEntrega.length);
  }

  /** Also true until the addresses are read. */
  possuiEnderecoCadastrado() {
    return this.select(({ data }) => data.enderecos.length > 0 || !data.lidos);
  }

  temEnderecos() {
    return this.select(({ data }) => data.enderecos.length + data.enderecosEntrega.length > 0);
  }

  isNovoParaEntrega() {
    return this.select(({ data }) => data.novoParaEntrega);
  }

  getEnderecoSelecionado() {
    return this.select(({ data }) => encontrar(data.enderecoSelecionadoId, data.enderecos, data.enderecosEntrega));
  }

  isEnderecoEntregaConhecido() {
    return createSelector(
      this.getEnderecoEntrega(),
      this.select(({ data, status }) => status === RequestStatus.SUCCESS && data.entregaLidos !== false),
      (endereco, foramLidos) => endereco !== null || foramLidos,
    );
  }

  /** True if the selected delivery address is no longer among the customer's addresses, because it was deleted. */
  isEnderecoEntregaPerdido() {
    return createSelector(
      this.getEnderecoEntrega(),
      this.select(({ data }) => data.enderecoEntregaSelecionadoId),
      (endereco, id) => endereco === null && id !== null,
    );
  }

  getEnderecoEntrega() {
    return this.select(({ data }) =>
      encontrar(data.enderecoEntregaSelecionadoId, data.enderecosEntrega, data.enderecos),
    );
  }
}

const encontrar = (id: number | null, ...listas: Endereco[][]): Endereco | null =>
  listas.flat().find((endereco) => endereco.id === id) ?? null;

export const enderecoSelectors = new EnderecoSelectors(enderecoFeatureKey);
