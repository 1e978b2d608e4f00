import { escape } from 'es-toolkit';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';

/** Returns the text of a dialog. If the store has sent a message about the failure, this message comes first. */
export const comMotivo = (falha: ApiError, texto: string): string => {
  const motivo = isIncerta(falha) ? null : mensagemDoServidor(falha);
  return motivo ? `${escape(motivo)}<br><br>${texto}` : texto;
};
