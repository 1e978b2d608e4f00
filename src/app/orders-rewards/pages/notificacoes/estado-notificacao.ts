import { isPast } from 'date-fns';
import { type Notificacao } from '@app/core/models/notificacao';

export const isExpirada = ({ data_final }: Notificacao): boolean => Boolean(data_final && isPast(data_final));

/** Returns true if the customer has read the notification, or if the store keeps no record of that. */
export const isNotificacaoLida = ({ cliente_notificacoes: [leitura] }: Notificacao): boolean =>
  leitura?.visualizada ?? true;
