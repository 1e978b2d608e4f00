/*
 * Reads the `cliente` feature state through memoized selectors on top of `BaseSelectors`.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { clienteFeatureKey, type ClienteState } from '@app/state/catalogue-customer/cliente/cliente.reducer';

class ClienteSelectors extends BaseSelectors<ClienteState> {
  readonly getCliente = this.select(({ data }) => data.cliente);

  /**
   * `temCliente` is false as long as `data.cliente` is null or undefined, so subscribers get a
   * plain flag instead of the record.
   */
  readonly getLogin = this.select(({ data, aguardaCliente }) => ({
    temCliente: Boolean(data.cliente),
    aguardaCliente,
  }));

  readonly getSolicitacaoPin = this.select(({ data }) => data.solicitacaoPin);
}

export const clienteSelectors = new ClienteSelectors(clienteFeatureKey);
