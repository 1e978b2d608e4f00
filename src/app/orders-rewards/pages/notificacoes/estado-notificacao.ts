import { isPast } from 'date-fns';
import { type Notificacao } from '@app/core/models/notificacao';

export const isExpirada = ({ data_final }: Notificacao): boolean => Boolean(data_final && isPast(data_final));

/** Without a record for the customer, the notification counts as read. */
export const isNotificacaoLida = ({ cliente_notificacoes: [leitura] }: Notificacao): boolean =>
  leitura?.visualizada ?? true;
