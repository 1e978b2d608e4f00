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

  /** True if the addresses couldn't be read, and the state has none from an earlier reading. */
  isNaoLidos() {
    return this.select(({ data }) => data.lidos === false && !data.enderecos.length);
  }

  getAllEnderecosEntregaArray() {
    return this.select(({ data }) => data.enderecosEntrega);
  }

  /** Null until the addresses are read, and while they are read again. */
  getEnderecosEntregaLidos() {
    return this.select(({ data, status }) =>
      data.entregaLidos && status !== RequestStatus.LOADING ? data.enderecosEntrega : null,
    );
  }

  isEntregaNaoLidos() {
    return this.select(({ data }) => data.entregaLidos === false && !data.enderecosEntrega.length);
  }

  /** Whether the customer has an address. Also true until the addresses are read. */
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

  /** True once a delivery address is selected, or the addresses are read and none is selected. */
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
