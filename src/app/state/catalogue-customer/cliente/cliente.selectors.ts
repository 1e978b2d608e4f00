import { BaseSelectors } from '@app/state/base/base-selectors';
import { clienteFeatureKey, type ClienteState } from '@app/state/catalogue-customer/cliente/cliente.reducer';

class ClienteSelectors extends BaseSelectors<ClienteState> {
  getCliente() {
    return this.select(({ data }) => data.cliente);
  }

  getLogin() {
    return this.select(({ data, aguardaCliente }) => ({ temCliente: Boolean(data.cliente), aguardaCliente }));
  }

  getSolicitacaoPin() {
    return this.select(({ data }) => data.solicitacaoPin);
  }
}

export const clienteSelectors = new ClienteSelectors(clienteFeatureKey);
