import { createSelector } from '@ngrx/store';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { clienteFeatureKey, type ClienteState } from '@app/state/catalogue-customer/cliente/cliente.reducer';
import { selectEndedLogins } from '@app/state/ended-logins';

class ClienteSelectors extends BaseSelectors<ClienteState> {
  getCliente() {
    return this.select(({ data }) => data.cliente);
  }

  /** `aguarda` as in the state; but once a login has ended, no stored one is left to look for. */
  getLogin() {
    return createSelector(this.createFeatureSelector, selectEndedLogins, ({ data, aguardaCliente }, ended) => ({
      isLogged: Boolean(data.cliente && data.token),
      aguarda: aguardaCliente ?? (ended ? false : null),
    }));
  }

  getSolicitacaoPin() {
    return this.select(({ data }) => data.solicitacaoPin);
  }
}

export const clienteSelectors = new ClienteSelectors(clienteFeatureKey);
