import { BaseSelectors } from '@app/state/base/base-selectors';
import { clienteFeatureKey, type ClienteState } from '@app/state/catalogue-customer/cliente/cliente.reducer';

class ClienteSelectors extends BaseSelectors<ClienteState> {
  getCliente() {
    return this.select(({ data }) => data.cliente);
  }

  /** After a login the token comes first: until the customer's record has followed, nobody counts as logged in. */
  isLogged() {
    return this.select(({ data }) => Boolean(data.cliente && data.token));
  }

  getSolicitacaoPin() {
    return this.select(({ data }) => data.solicitacaoPin);
  }
}

export const clienteSelectors = new ClienteSelectors(clienteFeatureKey);
