/*
 * Derives from the address state what the facade offers as streams. The results keep a list that
 * isn't read yet apart from one that is empty. Selectors built with `createSelector` combine other
 * fields of the class, so those must be declared above them.
 */
import { createSelector } from '@ngrx/store';
import { type Endereco } from '@app/core/models/endereco';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import { enderecoFeatureKey, type EnderecoState } from '@app/state/cart-checkout/endereco/endereco.reducer';

class EnderecoSelectors extends BaseSelectors<EnderecoState> {
  readonly getAllEnderecosArray = this.select(({ data }) => data.enderecos);
  readonly getEnderecosLidos = this.select(({ data }) => (data.lidos ? data.enderecos : null));
  readonly isNaoLidos = this.select(({ data }) => data.lidos === false && !data.enderecos.length);
  readonly getAllEnderecosEntregaArray = this.select(({ data }) => data.enderecosEntrega);

  /**
   * Null during any request, as the status is shared: saving an address hides this list for a
   * while, though `entregaLidos` stays true.
   */
  readonly getEnderecosEntregaLidos = this.select(({ data, status }) =>
    data.entregaLidos && status !== RequestStatus.LOADING ? data.enderecosEntrega : null,
  );

  readonly isEntregaNaoLidos = this.select(({ data }) => data.entregaLidos === false && !data.enderecosEntrega.length);

  /** False only if the addresses are read, and the customer has none. */
  readonly possuiEnderecoCadastrado = this.select(({ data }) => data.enderecos.length > 0 || !data.lidos);

  readonly temEnderecos = this.select(({ data }) => data.enderecos.length + data.enderecosEntrega.length > 0);
  readonly isNovoParaEntrega = this.select(({ data }) => data.novoParaEntrega);

  readonly getEnderecoSelecionado = this.select(({ data }) =>
    encontrar(data.enderecoSelecionadoId, data.enderecos, data.enderecosEntrega),
  );

  /**
   * Searches `enderecos` as well, because the reducer appends a new address to that list only.
   */
  readonly getEnderecoEntrega = this.select(({ data }) =>
    encontrar(data.enderecoEntregaSelecionadoId, data.enderecosEntrega, data.enderecos),
  );

  /**
   * An address that is found counts as known even during a request. Without one, the status must
   * be SUCCESS and `entregaLidos` must not be false.
   */
  readonly isEnderecoEntregaConhecido = createSelector(
    this.getEnderecoEntrega,
    this.select(({ data, status }) => status === RequestStatus.SUCCESS && data.entregaLidos !== false),
    (endereco, foramLidos) => endereco !== null || foramLidos,
  );

  /** True if the selected delivery address is no longer among the customer's addresses, because it was deleted. */
  readonly isEnderecoEntregaPerdido = createSelector(
    this.getEnderecoEntrega,
    this.select(({ data }) => data.enderecoEntregaSelecionadoId),
    (endereco, id) => endereco === null && id !== null,
  );
}

/**
 * Takes the first match in the order of the lists. `find` gives undefined without a match, which
 * becomes null for the comparisons above.
 */
const encontrar = (id: number | null, ...listas: Endereco[][]): Endereco | null =>
  listas.flat().find((endereco) => endereco.id === id) ?? null;

export const enderecoSelectors = new EnderecoSelectors(enderecoFeatureKey);
