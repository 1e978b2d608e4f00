import { type EntityState } from '@ngrx/entity';
import { createSelector } from '@ngrx/store';
import { type Endereco } from '@app/core/models/endereco';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import {
  enderecoAdapter,
  enderecoFeatureKey,
  type EnderecoState,
} from '@app/state/cart-checkout/endereco/endereco.reducer';

const { selectAll } = enderecoAdapter.getSelectors();

class EnderecoSelectors extends BaseSelectors<EnderecoState> {
  getAllEnderecosArray() {
    return this.select(({ data }) => selectAll(data.enderecos));
  }

  getEnderecosLidos() {
    return this.select(({ data }) => (data.lidos ? selectAll(data.enderecos) : null));
  }

  /** They couldn't be read, and none is known from before. */
  isNaoLidos() {
    return this.select(({ data }) => data.lidos === false && !data.enderecos.ids.length);
  }

  getAllEnderecosEntregaArray() {
    return this.select(({ data }) => selectAll(data.enderecosEntrega));
  }

  /** Null until they are known, and while they are read again. */
  getEnderecosEntregaLidos() {
    return this.select(({ data, status }) =>
      data.entregaLidos && status !== RequestStatus.LOADING ? selectAll(data.enderecosEntrega) : null,
    );
  }

  isEntregaNaoLidos() {
    return this.select(({ data }) => data.entregaLidos === false && !data.enderecosEntrega.ids.length);
  }

  /** False only where it is known that there is none. */
  possuiEnderecoCadastrado() {
    return this.select(({ data }) => data.enderecos.ids.length > 0 || !data.lidos);
  }

  temEnderecos() {
    return this.select(({ data }) => data.enderecos.ids.length + data.enderecosEntrega.ids.length > 0);
  }

  isNovoParaEntrega() {
    return this.select(({ data }) => data.novoParaEntrega);
  }

  getEnderecoSelecionado() {
    return this.select(({ data }) => encontrar(data.enderecoSelecionadoId, data.enderecos, data.enderecosEntrega));
  }

  /** It is there, or the customer's addresses are, and none of them is selected. */
  isEnderecoEntregaConhecido() {
    return createSelector(
      this.getEnderecoEntrega(),
      this.select(({ data, status }) => status === RequestStatus.SUCCESS && data.entregaLidos !== false),
      (endereco, chegaram) => endereco !== null || chegaram,
    );
  }

  /** The one that purchases went to is gone. */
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

const encontrar = (id: number | null, ...colecoes: EntityState<Endereco>[]): Endereco | null =>
  id === null ? null : (colecoes.map(({ entities }) => entities[id]).find(Boolean) ?? null);

export const enderecoSelectors = new EnderecoSelectors(enderecoFeatureKey);
