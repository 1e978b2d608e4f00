/*
 * Reads the notification list and the unread count from the feature state; the loading and error
 * selectors that the facade uses are inherited.
 */
import { createSelector } from '@ngrx/store';
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  notificacaoAdapter,
  notificacaoFeatureKey,
  type NotificacaoState,
} from '@app/state/catalogue-customer/notificacao/notificacao.reducer';

const { selectAll } = notificacaoAdapter.getSelectors();

class NotificacaoSelectors extends BaseSelectors<NotificacaoState> {
  readonly getNotificacoesArray = this.select(selectAll);

  /**
   * A notification without a read entry doesn't count as unread.
   */
  readonly getQuantidadeNaoLidas = createSelector(
    this.getNotificacoesArray,
    (notificacoes) =>
      notificacoes.filter(({ cliente_notificacoes: [leitura] }) => leitura && !leitura.visualizada).length,
  );
}

export const notificacaoSelectors = new NotificacaoSelectors(notificacaoFeatureKey);
